/**
 * An address, path or query without the answer of the sign-in page, which holds the user's token. What is logged,
 * counted, reported or remembered as a place passes through here.
 */
export function withoutSignInAnswer(address: string): string {
  return address.replace(/\?[^#]*/g, (query) => {
    const parameters = query.slice(1).split("&");
    const others = parameters.filter((parameter) => !parameter.startsWith("auth="));
    return others.length === 0 ? "" : `?${others.join("&")}`;
  });
}
