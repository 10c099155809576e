const names = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];

/** As recordings are named after their notes: 60 is "C4". */
export const nameKey = (key: number) => `${names[key % 12]}${Math.floor(key / 12) - 1}`;
