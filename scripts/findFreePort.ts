import { once } from "node:events";
import { createServer, type AddressInfo } from "node:net";

/** `wanted`, or any other when somebody has that one. */
export async function findFreePort(wanted = 0): Promise<number> {
  const probe = createServer().listen(wanted, "127.0.0.1");
  try {
    await once(probe, "listening");
  } catch (error) {
    if (wanted === 0) throw error;
    return findFreePort();
  }
  const { port } = probe.address() as AddressInfo;
  await once(probe.close(), "close");
  return port;
}
