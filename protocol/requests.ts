/** Room for twenty chapters of twenty copies of the longest classic rhythm drill, which are 12 MB. */
export const LARGEST_REQUEST_BYTES = 16 * 1024 * 1024;
