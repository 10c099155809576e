import { mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, expect, onTestFinished, test, vi } from "vitest";
import { answerPageRequest } from "./answerPageRequest";

const build = mkdtempSync(join(tmpdir(), "lorvan-build-"));
const page = { path: join(build, "index.html") };
writeFileSync(page.path, "http://api.suite.localhost:17440");
afterAll(() => rmSync(build, { recursive: true }));

test.each([
  { url: "lorvan://lorvan/app/", answer: page },
  { url: "lorvan://lorvan/app/?a=1#/zavelin", answer: page },
  { url: "lorvan://lorvan/app/static/images/app.png", answer: { path: join(build, "static", "images", "app.png") } },
  {
    url: "lorvan://lorvan/app/static/no%C3%ABl%20100%25.png",
    answer: { path: join(build, "static", "noël 100%.png") },
  },
  { url: "lorvan://lorvan/app/static/100%2525.png", answer: { path: join(build, "static", "100%25.png") } },
  { url: "lorvan://lorvan/other/page", answer: { error: -6 } },
  { url: "lorvan://lorvan/app/../other.txt", answer: { error: -6 } },
  { url: "lorvan://lorvan/app//../../other.txt", answer: { error: -6 } },
  { url: "lorvan://lorvan/app/..%2Fother.txt", answer: { error: -6 } },
  { url: "lorvan://lorvan/app/..%5Cother.txt", answer: { error: -6 } },
  { url: "lorvan://lorvan/app/other.txt%00.png", answer: { error: -6 } },
  { url: "lorvan://lorvan/app/100%.png", answer: { error: -6 } },
  { url: "lorvan://elsewhere/app/", answer: { error: -105 } },
  { url: "file:///app/index.html", answer: { error: -302 } },
  { method: "POST", url: "lorvan://lorvan/app/", answer: { error: -322 } },
])("$url is answered with $answer", async ({ method = "GET", url, answer }) => {
  expect(await answerPageRequest(build, method, url)).toEqual(answer);
});

test("the page finds the account server at the port that this start has chosen for it", async () => {
  vi.stubEnv("LORVAN_PORT", "20440");
  onTestFinished(() => void vi.unstubAllEnvs());
  const content = Buffer.from("http://api.suite.localhost:20440");
  expect(await answerPageRequest(build, "GET", "lorvan://lorvan/app/")).toEqual({ ...page, content });
});
