import { APIStatus } from "../../../protocol/APIStatus";

/** The form of every answer of the account server. `data` is there on success. */
export interface APIAnswer<Data> {
  status: APIStatus;
  data: Data;
}

/** Throws when the server has refused. */
export function dataOf<Data>({ status, data }: APIAnswer<Data>): Data {
  if (status !== APIStatus.Success) throw new Error(`The server has answered with status ${status}`);
  return data;
}
