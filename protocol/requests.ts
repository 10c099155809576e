/** Room for twenty chapters of twenty copies of the longest classic rhythm drill, which are 12 MB. */
export const LARGEST_REQUEST_BYTES = 16 * 1024 * 1024;

/** A picture or a large program may be on its way for minutes. This is the pace of a poor mobile connection. */
export const SLOWEST_BYTES_PER_MS = 10;
