import { makeOnce, type Product } from "./makeOnce";

const page: Product = {
  name: "The page",
  sources: ["src", "assets/page", "assets/textFonts.css", "index.html", "vite.config.ts", "package-lock.json"],
  result: "dist/build/index.html",
  make: async () => {
    const { build } = await import("vite");
    await build({ logLevel: "warn" });
  },
};

const programs: Product = {
  name: "The window and the account server",
  sources: ["host", "server", "scripts/buildHost.ts", "package-lock.json"],
  result: "dist/server/main.js",
  make: async () => (await import("./buildHost")).buildHost(),
};

const texts: Product = {
  name: "Texts",
  sources: ["assets/texts", "scripts/texts.ts", "src/core/Language.ts", "src/core/localeNamespaces.ts"],
  result: "dist/build/static/locales/en/zav-strings_main.json",
  make: async () => (await import("./texts")).makeTexts("dist/build/static/locales"),
};

const pictures: Product = {
  name: "Pictures",
  sources: ["assets/pictures", "scripts/makePictures.ts", "scripts/packIcon.ts"],
  result: "dist/build/static/images/sizes.json",
  make: async (report) => (await import("./makePictures")).makePictures(undefined, report),
};

/** Brings everything that the suite runs on up to date. */
export async function setUp(): Promise<void> {
  await makeOnce([texts, pictures, page, programs]);
}
