/** The map of src/. A folder may import from the folders before it and from itself, never from those after it. */
const folders = ["core", "music", "audio", "drills", "training", "account", "app", "frame", "screens"];
const firstWithAPage = folders.indexOf("frame");

/** Programs of their own: they share nothing but protocol/, so that each can be read, built and run alone. */
const programs = ["host", "server"];

/** The folders of drills/ that belong to one app. All others serve every app and know none. */
const appFolders = ["zav", "kiv", "kiv_catalogue", "yosk"];

const restrictImports = (files, patterns) => ({ files, rules: { "no-restricted-imports": ["error", { patterns }] } });

function refuseLaterFolders(folder) {
  const place = folders.indexOf(folder);
  const patterns = [{ regex: "^(\\.\\./)+main$", message: "Nothing imports the start of the program." }];
  patterns.push({ regex: `^(\\.\\./)+(${programs.join("|")})/`, message: "The page is a program of its own." });
  const later = folders.slice(place + 1).join("|");
  if (later) patterns.push({ regex: `^(\\.\\./)+(${later})/`, message: `${folder}/ stands before it on the map.` });
  if (place < firstWithAPage)
    patterns.push({ regex: "^(react|@mui|notistack|zustand$)", message: `${folder}/ runs without a page.` });
  return patterns;
}

const refuseAppFolders = (names, message) => ({ regex: `^(\\.\\.?/)+(${names.join("|")})/`, message });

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
    ...folders.map((folder) => restrictImports([`src/${folder}/**`], refuseLaterFolders(folder))),
    // Of the entries that name a file, the last one holds.
    restrictImports(
      ["src/drills/**"],
      [...refuseLaterFolders("drills"), refuseAppFolders(appFolders, "What all apps share imports none of them.")],
    ),
    ...appFolders.map((folder) => {
      const others = appFolders.filter((name) => name.split("_")[0] !== folder.split("_")[0]);
      return restrictImports(
        [`src/drills/${folder}/**`],
        [...refuseLaterFolders("drills"), refuseAppFolders(others, "One app imports no other.")],
      );
    }),
    {
      files: ["src/**"],
      rules: {
        "no-restricted-globals": [
          "error",
          { name: "fetch", message: "The one of core/utils/requests checks the status." },
        ],
      },
    },
    restrictImports(["protocol/**"], [{ regex: "^\\.\\./", message: "protocol/ imports nothing." }]),
    ...programs.map((program) => {
      const others = ["src", ...programs].filter((name) => name !== program).join("|");
      return restrictImports(
        [`${program}/**`],
        [{ regex: `^(\\.\\./)+(${others})/`, message: `${program}/ is a program of its own.` }],
      );
    }),
  ],
};
