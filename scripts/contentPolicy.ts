import { createHash } from "node:crypto";
import { getServerAddresses } from "../protocol/serverAddresses.ts";

type Variables = Readonly<Record<string, string | undefined>>;

/**
 * Gives a finished page its content security policy: should markup from somebody else's text ever get into the page, it
 * can run no script and call no server but ours. It stands in the page, so that it holds whoever serves that.
 */
export function addContentPolicy(html: string, variables: Variables, isDevelopment = false): string {
  const { apiScheme, baseDomain, appDomains } = getServerAddresses(variables["VITE_ACCOUNT_SERVER"]);
  const accountServer = [baseDomain, ...Object.values(appDomains)].map((domain) => `${apiScheme}://api.${domain}`);
  const analytics = originsOf(variables.VITE_ANALYTICS_SCRIPT_URL);
  const services = originsOf(
    variables.VITE_STATIC_HOST,
    variables.VITE_ANALYTICS_REPORT_URL,
    variables.VITE_ERROR_TRACKER_TUNNEL || variables.VITE_ERROR_TRACKER_PROJECT,
  );
  const directives = {
    "default-src": ["'self'"],
    "script-src": ["'self'", ...hashInlineScripts(html), ...analytics],
    // The development server waits for its own return in a worker that it makes from a text.
    "worker-src": ["'self'", ...(isDevelopment ? ["blob:"] : [])],
    // The toolkit writes its styles while the page runs.
    "style-src": ["'self'", "'unsafe-inline'"],
    "img-src": ["'self'", "data:", "blob:", ...accountServer],
    "media-src": ["'self'", ...originsOf(variables.VITE_STATIC_HOST)],
    "connect-src": ["'self'", "data:", "blob:", ...accountServer, ...analytics, ...services],
    "object-src": ["'none'"],
    "frame-src": ["'none'"],
    "base-uri": ["'none'"],
    "form-action": ["'none'"],
  };
  const policy = Object.entries(directives).map(([name, sources]) => [name, ...new Set(sources)].join(" "));
  const element = `<meta http-equiv="Content-Security-Policy" content="${policy.join("; ")}" />`;
  // As early as it can be, since it does not hold for what stands before it. Browsers seek the charset only at the start.
  return html.replace(/<head>(\s*<meta charset[^>]*>)?/, (start) => `${start}\n    ${element}`);
}

/** An address without a host is one of the page's own. */
function originsOf(...addresses: (string | undefined)[]): string[] {
  return addresses.flatMap((address) => (address && URL.canParse(address) ? [new URL(address).origin] : []));
}

function hashInlineScripts(html: string): string[] {
  return Array.from(html.matchAll(/<script(?![^>]*\ssrc=)[^>]*>(.*?)<\/script>/gs), ([, script = ""]) => {
    // As the browser reads it, whichever line ends the checkout has.
    const text = script.replaceAll("\r\n", "\n");
    return `'sha256-${createHash("sha256").update(text).digest("base64")}'`;
  });
}
