import { User } from "../core/stores/User";

/** A user record from outside. What it leaves out, or holds in another form than it should, keeps its default. */
export function readUser(record: unknown): User {
  const given = Object(record) as Readonly<Record<string, unknown>>;
  const members = Object.entries(User.nobody).map(([name, standard]) => {
    const value = Object.hasOwn(given, name) ? given[name] : undefined;
    return [name, typeof value === typeof standard ? value : standard];
  });
  return Object.fromEntries(members) as User;
}
