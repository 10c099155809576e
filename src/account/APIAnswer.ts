export enum APIStatus {
  Success = 0,
  Error = 1,
  NoApiKey = 1001,
  InvalidApiKey = 1002,
  InvalidEndpoint = 1003,
  InvalidRequest = 1004,
  UserNeeded = 1101,
  InvalidUser = 1102,
  InvalidUserCredentials = 1103,
  Restricted = 1104,
  DataNotFound = 1201,
  InvalidInputData = 1202,
  UidCollision = 1203,
  ErrorWritingData = 1204,
  CrcError = 1205,
  Duplicate = 1301,
  Conflict = 1302,
}

/** What every endpoint of the account server answers. `data` is there on success. */
export interface APIAnswer<Data> {
  status: APIStatus;
  data: Data;
}
