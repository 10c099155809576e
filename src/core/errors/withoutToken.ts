/** The same record without its user's token, for the console: whoever passes a log on would hand over the account. */
export function withoutToken<Data>(record: Data): Data {
  const user = (record as { user?: { authToken?: string } } | undefined)?.user;
  return user?.authToken ? { ...record, user: { ...user, authToken: "…" } } : record;
}
