import react from "@vitejs/plugin-react";
import { rm } from "node:fs/promises";
import { basename } from "node:path";
import program from "./package.json" with { type: "json" };
import { defineConfig, loadEnv, normalizePath, type Plugin, type PluginOption, type Rolldown } from "vite";
// With their endings, as Vite asks of everything that its settings import.
import { addBrowserNotices } from "./scripts/browserNotices.ts";
import { addContentPolicy } from "./scripts/contentPolicy.ts";
import { identifyFiles } from "./scripts/identifyFiles.mjs";
import { gatherLicences } from "./scripts/licences.ts";
import { getServerAddresses } from "./protocol/serverAddresses.ts";
import { imagePreloadList } from "./src/frame/root/imagePreloadList.ts";

const pageFolder = "dist/build";
/** The script that the first screen needs. It asks for a second one by itself, which holds all other screens. */
const firstScript = "suite";

// What About shows: the release and the day of the build.
process.env["VITE_BUILD_RELEASE"] ??= program.version;
process.env["VITE_BUILD_VERSION"] ??= new Date().toISOString().slice(0, 10).replaceAll("-", "");
// A browser keeps texts for a day. Changed ones have another address.
process.env["VITE_TEXTS_VERSION"] = identifyFiles(["assets/texts", "assets/theory"]).slice(0, 12);

/**
 * The boot screen loads the stylesheet and the script itself, to show how far it is: it gets their names and sizes, and
 * the pictures that the script will ask for first. The elements that would load both go; in place of the script's, the
 * browser is told to read it ahead.
 */
function fillBootList(): Plugin {
  return {
    name: "fill-boot-list",
    apply: "build",
    generateBundle: {
      // After everybody who still changes the files, and with them their sizes.
      order: "post",
      handler(_options, bundle) {
        const page = bundle["index.html"] as Rolldown.OutputAsset;
        let html = String(page.source)
          .replace(/\s*<link rel="stylesheet"[^>]*"\.\/assets\/[^>]*>/g, "")
          .replace(
            /<script type="module" crossorigin src=("\.\/assets\/[^"]*")><\/script>/g,
            '<link rel="modulepreload" href=$1 />',
          );
        const files = Object.values(bundle);
        const bootFiles = {
          css: files.find(({ fileName }) => fileName.endsWith(".css"))!,
          js: files.find((file) => file.type === "chunk" && file.name === firstScript)!,
        };
        for (const [type, file] of Object.entries(bootFiles)) {
          const size = Buffer.byteLength(file.type === "chunk" ? file.code : file.source);
          html = html.replace(`__${type.toUpperCase()}_UID__", size: 0`, `${basename(file.fileName)}", size: ${size}`);
        }
        const pictures = imagePreloadList.map((path) => `./static/images/${path}`);
        page.source = html.replace("picturesToFetch = []", `picturesToFetch = ${JSON.stringify(pictures)}`);
      },
    },
  };
}

/** The desktop host opens no page that lacks a file named in it, and nothing else in the page names this one. */
function nameSecondScript(): Plugin {
  return {
    name: "name-second-script",
    apply: "build",
    transformIndexHtml(_html, { bundle = {} }) {
      const script = Object.values(bundle).find((file) => file.type === "chunk" && file.isDynamicEntry)!;
      return [{ tag: "meta", attrs: { name: "second-script", content: script.fileName }, injectTo: "head" }];
    },
  };
}

/** Names of the files change with their content, so those of the last build have to go. */
function removeLastBuild(): Plugin {
  return {
    name: "remove-last-build",
    apply: "build",
    generateBundle: ({ dir }) => rm(`${dir}/assets`, { recursive: true, force: true }),
  };
}

/** Page views are counted only when the build names the service's script and the site to count them for. */
function countPageViews(variables: Record<string, string>): Plugin {
  const { VITE_ANALYTICS_SCRIPT_URL: src, VITE_ANALYTICS_SITE_ID: site } = variables;
  // Needed where the script reports to another host than the one that it comes from.
  const reportUrl = variables["VITE_ANALYTICS_REPORT_URL"];
  // The page reports its routes itself, without the answer of the sign-in page.
  const attrs = { defer: true, src, "data-website-id": site, "data-host-url": reportUrl, "data-auto-track": "false" };
  return { name: "count-page-views", transformIndexHtml: () => (src && site ? [{ tag: "script", attrs }] : []) };
}

/** There the page finds the account server, and from there alone the desktop host takes the answer to a sign-in. */
function nameSignInPage(variables: Record<string, string>): Plugin {
  const attrs = { name: "sign-in-origin", content: getServerAddresses(variables["VITE_ACCOUNT_SERVER"]).signInHost };
  return { name: "name-sign-in-page", transformIndexHtml: () => [{ tag: "meta", attrs, injectTo: "head" }] };
}

/** After everybody who writes scripts into the page: the policy names each by its hash. */
function limitContent(variables: Record<string, string>): Plugin {
  return {
    name: "limit-content",
    transformIndexHtml: {
      order: "post",
      handler: (html, { server }) => (server ? addContentPolicy(html, variables, true) : html),
    },
    generateBundle: {
      order: "post",
      handler(_options, bundle) {
        const page = bundle["index.html"] as Rolldown.OutputAsset;
        page.source = addContentPolicy(String(page.source), variables);
      },
    },
  };
}

/** Only the build knows which libraries are in the page. */
function writeLicences(): Plugin {
  return {
    name: "write-licences",
    generateBundle(_options, bundle) {
      const scriptFiles = Object.values(bundle).flatMap((file) => (file.type === "chunk" ? file.moduleIds : []));
      const source = gatherLicences(scriptFiles.map(normalizePath));
      this.emitFile({ type: "asset", fileName: "static/licences.txt", source });
    },
  };
}

function listPlugins(variables: Record<string, string>): PluginOption[] {
  return [
    react(),
    fillBootList(),
    nameSecondScript(),
    removeLastBuild(),
    writeLicences(),
    { name: "add-browser-notices", transformIndexHtml: addBrowserNotices },
    countPageViews(variables),
    nameSignInPage(variables),
    limitContent(variables),
  ];
}

export default defineConfig(({ command, mode }) => ({
  base: "./",
  // Developers see the texts, pictures and sounds that the scripts last made for the built page.
  publicDir: command === "serve" ? pageFolder : "assets/page",
  // Settings come from the environment alone, or a page could be taken for one that was built with others.
  envDir: false,
  plugins: listPlugins(loadEnv(mode, false)),
  build: {
    outDir: pageFolder,
    // The scripts write texts, pictures and sounds into the same folder.
    emptyOutDir: false,
    assetsInlineLimit: 0,
    // In kB. A larger script would be felt at every start.
    chunkSizeWarningLimit: 1100,
    cssCodeSplit: false,
    modulePreload: false,
    rolldownOptions: { output: { codeSplitting: { groups: [{ name: firstScript, tags: ["$initial"] }] } } },
  },
}));
