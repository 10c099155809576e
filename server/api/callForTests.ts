import type { UserRecord } from "../../protocol/UserRecord";
import type { BackendForTests } from "../backendForTests";
import { readSettings, type App } from "../settings";
import type { Answer } from "./Endpoint";

const { apiKey, appDomains, baseDomain } = readSettings({});

/** Sends what no real client would, too. `request` is a method, a path and perhaps a query: "GET cloudSync?deviceId=A". */
export async function callForTests<Data>(
  backend: BackendForTests,
  { uid, authToken }: UserRecord,
  host: App | "suite",
  request: string,
  body?: string,
): Promise<Answer & { data?: Data }> {
  const [method, path, query = ""] = request.split(/[ ?]/);
  const domain = host === "suite" ? baseDomain : appDomains[host];
  const address = `http://api.${domain}/v3/${path}?api_key=${apiKey}&user=${uid}&authToken=${authToken}&${query}`;
  return (await (await backend.fetch(address, { method, body })).json()) as Answer & { data?: Data };
}

export const asBase64 = (list: unknown) => Buffer.from(JSON.stringify(list)).toString("base64");
