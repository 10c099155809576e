import type { IncomingMessage } from "node:http";
import { isIPv6 } from "node:net";
import type { Settings } from "../settings";

/** Behind a proxy every connection comes from the proxy, which adds the address of its client at the end of a list. */
export function clientAddress(request: IncomingMessage, { apiScheme }: Settings): string {
  const forwarded = apiScheme === "https" ? request.headers["x-forwarded-for"] : undefined;
  return forwarded?.toString().split(",").at(-1)?.trim() ?? request.socket.remoteAddress ?? "";
}

/** Whoever has one IPv6 address may have all that share its first three groups: providers hand out blocks of that size. */
export function networkOf(address: string): string {
  if (!isIPv6(address) || address.includes(".")) return address;
  const [start = [], end = []] = address.split("::").map((part) => part.split(":").filter(Boolean));
  const groups = [...start, ...Array<string>(8 - start.length - end.length).fill("0"), ...end];
  return groups.slice(0, 3).join(":");
}
