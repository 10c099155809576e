import { expect, test } from "vitest";
import { getServerAddresses } from "./serverAddresses";

test.each([
  [undefined, "http://suite.localhost:20440", "http://kivrel.localhost:20440", false],
  [" ", "http://suite.localhost:20440", "http://kivrel.localhost:20440", false],
  ["https://music.example.org", "https://music.example.org", "https://kivrel.music.example.org", true],
  ["HTTPS://Music.Example.org:443/ ", "https://music.example.org", "https://kivrel.music.example.org", true],
  ["https://piano:8443", "https://piano:8443", "https://kivrel.piano:8443", true],
  ["https://flöte.example", "https://xn--flte-6qa.example", "https://kivrel.xn--flte-6qa.example", true],
  ["http://class.localhost:8000", "http://class.localhost:8000", "http://kivrel.class.localhost:8000", true],
])("with %j users sign in at %s and are invited to %s", (setting, signIn, invitations, isShared) => {
  const addresses = getServerAddresses(setting, 20440);
  const { apiScheme, baseDomain, appDomains } = addresses;
  expect(addresses).toMatchObject({ signInHost: signIn, isShared });
  expect([`${apiScheme}://${baseDomain}`, `${apiScheme}://${appDomains.kiv}`]).toEqual([signIn, invitations]);
});

test.each([
  ["music.example.org", "a web address"],
  ["music.example.org:8443", "a web address"],
  ["https://music example.org", "a web address"],
  ["https://example.org/music", "nothing but the server's name"],
  ["https://ada:secret@music.example.org", "nothing but the server's name"],
  ["https://192.168.1.20", "not an IP address"],
  ["https://[fd00::1]", "not an IP address"],
  ["https://*.example.org", "letters, digits and hyphens"],
  ["http://music.example.org", "begin with https"],
  ["http://notlocalhost", "begin with https"],
])("%s is refused: %s", (setting, reason) => {
  expect(() => getServerAddresses(setting)).toThrow(reason);
});
