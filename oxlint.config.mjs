/** The map of src/. A folder may import from the folders before it and from itself, never from those after it. */
const folders = ["core", "music", "audio", "drills", "account", "app", "frame", "screens"];
const firstWithAPage = folders.indexOf("frame");

/** Programs of their own: they share files with nobody, so that each can be read, built and run alone. */
const programs = ["host", "server"];

const restrictImports = (files, patterns) => ({ files, rules: { "no-restricted-imports": ["error", { patterns }] } });

export default {
  plugins: ["typescript", "import", "react"],
  categories: { correctness: "error" },
  ignorePatterns: ["dist", "node_modules"],
  rules: {
    "import/no-cycle": ["error", { ignoreTypes: false }],
    "react/rules-of-hooks": "error",
    "react/exhaustive-deps": "error",
    "react/no-danger": "error",
    "typescript/no-floating-promises": "error",
    "typescript/no-misused-promises": "error",
  },
  overrides: [
    ...folders.map((folder, place) => {
      const patterns = [{ regex: "^(\\.\\./)+main$", message: "Nothing imports the start of the program." }];
      patterns.push({ regex: `^(\\.\\./)+(${programs.join("|")})/`, message: "The page is a program of its own." });
      const later = folders.slice(place + 1).join("|");
      if (later) patterns.push({ regex: `^(\\.\\./)+(${later})/`, message: `${folder}/ stands before it on the map.` });
      if (place < firstWithAPage)
        patterns.push({ regex: "^(react|@mui|notistack|zustand$)", message: `${folder}/ runs without a page.` });
      return restrictImports([`src/${folder}/**`], patterns);
    }),
    ...programs.map((program) => {
      const others = ["src", ...programs].filter((name) => name !== program).join("|");
      return restrictImports(
        [`${program}/**`],
        [{ regex: `^(\\.\\./)+(${others})/`, message: `${program}/ is a program of its own.` }],
      );
    }),
  ],
};
