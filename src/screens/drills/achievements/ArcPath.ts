export const ArcPath = {
  /** A place on a circle. 0° is at the top, and the angle grows clockwise. */
  polarToCartesian(centerX: number, centerY: number, radius: number, angleInDegrees: number): { x: number; y: number } {
    const angle = ((angleInDegrees - 90) * Math.PI) / 180;
    return { x: centerX + radius * Math.cos(angle), y: centerY + radius * Math.sin(angle) };
  },

  /** The path of a part of a circle, drawn from its end back to its start. */
  describeArc(x: number, y: number, radius: number, startAngle: number, endAngle: number): string {
    const start = ArcPath.polarToCartesian(x, y, radius, endAngle);
    const end = ArcPath.polarToCartesian(x, y, radius, startAngle);
    const largeArc = endAngle - startAngle <= 180 ? 0 : 1;
    return `M ${start.x} ${start.y} A ${radius} ${radius} 0 ${largeArc} 0 ${end.x} ${end.y}`;
  },
};
