import type { APIStatus } from "../../../protocol/APIStatus";

/** What every endpoint of the account server answers. `data` is there on success. */
export interface APIAnswer<Data> {
  status: APIStatus;
  data: Data;
}
