import { getServerAddresses } from "../../protocol/serverAddresses";
import { AppId } from "./AppId";

/**
 * What a build fixes: its version, its addresses, its keys. Each value can be replaced by a build variable of the name
 * given beside it, and works as it stands on a machine that runs its own account server.
 */

/** Absent when a tool in Node reads this file. */
const variables: Readonly<Record<string, string | undefined>> = (import.meta.env as ImportMetaEnv | undefined) ?? {};

const flag = (value: string | undefined, otherwise: boolean) => (value === undefined ? otherwise : value === "true");

export const productName = "Lorvan";

/** A version that begins with 9 is a debug build. */
export const buildVersion = variables.VITE_BUILD_VERSION ?? "1";
export const buildRelease = variables.VITE_BUILD_RELEASE ?? "0";

/** Asked for with every text and theory page, so that no kept ones come back after an update. */
export const textsVersion = variables.VITE_TEXTS_VERSION ?? "1";

export const debugBuild = buildVersion.startsWith("9");
export const verboseLogging = debugBuild;
export const debugLogging = debugBuild;

// The page's own files

/** The desktop host serves the page in a folder; a web server may serve it at the root. */
const useRelativeBasePath = flag(variables.VITE_USE_RELATIVE_BASE_PATH, true);
export const basePath = useRelativeBasePath ? "./" : "/";
/** Goes before a route in a link that leads into the suite. */
export const hashBase = `${basePath}#`;
export const routeRoot = "/";
export const staticBase = `${basePath}static/`;
export const imagesBase = `${staticBase}images/`;

// The account server

/** The page names its server: at which port a suite has its own is only known when it starts. Node has no page. */
const namedInPage = globalThis.document?.querySelector<HTMLMetaElement>("meta[name=sign-in-origin]")?.content;
const server = getServerAddresses(namedInPage);
export const { apiScheme, baseDomain: BASE_DOMAIN, appDomains, signInHost } = server;
/** Otherwise the suite has a server of its own, which only the accounts of this machine's login have in common. */
export const hasSharedServer = server.isShared;

/** Tells the server which client asks. Every copy of the program carries it: it is no secret. */
export const API_KEY = variables.VITE_API_KEY ?? "53v7ida87alvkr0zeir0nhgsi0mrns1z";

/** By how much the sign-in page raises each character of its answer. */
export const signInShift = Number(variables.VITE_SIGN_IN_SHIFT ?? 3);

// Sound banks

export const staticHost = variables.VITE_STATIC_HOST ?? `${basePath}static`;
export const audioBase = `${staticHost}/audio/`;

// What is kept on this machine and in the cloud

export const encryptStores = true;

/** Every build needs the same one, or it cannot read what the last one wrote. It hides data from a curious eye, no more. */
export const localStoreKey = variables.VITE_LOCAL_STORE_KEY ?? "d2lkjbv4nmfyzkvu";

/** The same on every device that shares an account's cloud slots. */
export const cloudSlotKey = variables.VITE_CLOUD_SLOT_KEY ?? "ujpf9splsl58dm";

/**
 * Ends the name of everything that is kept of a user. Each server has its own accounts: a profile that is pointed at
 * another one must neither send it the token of the last nor mix their progress, and finds all again when it returns.
 */
export const storageSuffix = hasSharedServer ? `@${BASE_DOMAIN}` : "";

export const databaseNames = {
  soundBanks: "SoundBankDatabase",
  cloudData: `CloudDataDatabase${storageSuffix}`,
  userContent: `UserContent${storageSuffix}`,
  customTraining: `CustomTraining${storageSuffix}`,
} as const;

export const cloudSyncMinimumAgeSeconds = 900;
export const cloudSyncUploadTries = 10;
export const cloudSyncRetryDelayMs = 1000;

// Time

/** How often the rhythm screens move their cursors. */
export const loopIntervalMs = 16;
/** Assumed while nothing is known about the way from the program to the ear. */
export const defaultAudioLatencyNs = 150_000_000;

// Links out of the program and services of others. An empty one is not drawn, loaded or called.

export const supportEmailAddress = variables.VITE_SUPPORT_EMAIL ?? "";
export const changelogUrl = variables.VITE_CHANGELOG_URL ?? "";
export const termsOfUseUrl = variables.VITE_TERMS_OF_USE_URL ?? "";
export const privacyPolicyUrl = variables.VITE_PRIVACY_POLICY_URL ?? "";
export const teachersSiteUrl = variables.VITE_TEACHERS_SITE_URL ?? "";
export const translationSiteUrl = variables.VITE_TRANSLATION_SITE_URL ?? "";

/** The maker's profiles, by the name of their icon. */
export const profileUrls = {
  facebook: variables.VITE_FACEBOOK_URL ?? "",
  bluesky: variables.VITE_BLUESKY_URL ?? "",
  instagram: variables.VITE_INSTAGRAM_URL ?? "",
};

/** The pages of the app stores that offer each app for telephones and tablets. */
export const storeUrls: Readonly<Record<AppId, StoreUrls>> = {
  [AppId.ZAV]: storeUrlsOf("ZAV"),
  [AppId.YOSK]: storeUrlsOf("YOSK"),
  [AppId.KIV]: storeUrlsOf("KIV"),
};

export interface StoreUrls {
  readonly "Google Play": string;
  readonly "Apple App Store": string;
  readonly "Amazon Appstore": string;
  readonly "Huawei AppGallery": string;
}

/** Reads, for example, VITE_ZAV_GOOGLE_PLAY_URL. */
function storeUrlsOf(app: string): StoreUrls {
  return {
    "Google Play": variables[`VITE_${app}_GOOGLE_PLAY_URL`] ?? "",
    "Apple App Store": variables[`VITE_${app}_APP_STORE_URL`] ?? "",
    "Amazon Appstore": variables[`VITE_${app}_AMAZON_URL`] ?? "",
    "Huawei AppGallery": variables[`VITE_${app}_HUAWEI_URL`] ?? "",
  };
}

/** The address under which the error tracker knows the project: https://<public key>@<host>/<project number>. */
export const errorTrackerProject = variables.VITE_ERROR_TRACKER_PROJECT ?? "";
/** A relay that passes the reports on; without it they go straight to the tracker. */
export const errorTrackerTunnel = variables.VITE_ERROR_TRACKER_TUNNEL ?? "";
