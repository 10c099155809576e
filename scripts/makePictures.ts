import { mkdir, writeFile } from "node:fs/promises";
import { basename, dirname, extname, join } from "node:path";
import sharp from "sharp";
import UPNG from "upng-js";
import { catalogue, suiteEmblem } from "../assets/pictures/catalogue";
import { grain } from "../assets/pictures/kit/grain";
import { FOCUS, MIDDLE } from "../assets/pictures/kit/light";
import { EMBLEM } from "../assets/pictures/kit/tiles";
import { packIcon } from "./packIcon";

/**
 * Draws the pictures of the page into its folder, and the suite's icons beside the page. A program of its own, because the
 * memory that this takes comes back only when its process ends.
 */

const folder = "dist/build/static/images";
const frameMs = 60;
const iconSizes = [64, 32, 24, 16];
const logoSizes = [192, 512];

/** The pictures that a training program can have. Its editor shows them small. */
const programPicture = /(^|\/)(easy_mode|classic_mode|level\d|custom_training|arcade_mode|achievements)\.jpg$/;

const open = (svg: string, scale = 1) => sharp(Buffer.from(svg), { density: 72 * scale });

const drawn = Object.entries(catalogue);
const paper = await open(grain).png().toBuffer();
const sizes: Record<string, number> = {};
let done = 0;
await Promise.all(
  drawn.map(async ([file, drawing]) => {
    const bytes = await render(file, drawing, paper);
    await write(join(folder, file), bytes);
    if (programPicture.test(file))
      await write(join(folder, dirname(file), "chooser", basename(file)), await shrink(bytes));
    sizes[file] = bytes.length;
    process.send?.(`${++done} of ${drawn.length}`);
  }),
);
// The page weighs its progress with them while it loads the pictures.
await write(join(folder, "sizes.json"), Buffer.from(JSON.stringify(sizes)));
await makeIcons(join(folder, "../.."));

async function render(file: string, drawing: string | readonly string[], paper: Buffer): Promise<Buffer> {
  if (typeof drawing !== "string") return animate(drawing);
  if (extname(file) === ".svg") return Buffer.from(drawing);
  if (extname(file) === ".png") return open(drawing).png().toBuffer();
  return open(drawing)
    .composite([{ input: paper, tile: true }])
    .jpeg({ quality: 82, mozjpeg: true, chromaSubsampling: "4:4:4" })
    .toBuffer();
}

/** Cuts out the part of a picture that stands in the light, 360 pixels wide. */
function shrink(picture: Buffer): Promise<Buffer> {
  const [width, height] = [780, 520];
  return sharp(picture)
    .extract({ left: FOCUS - width / 2, top: MIDDLE - height / 2, width, height })
    .resize(360)
    .jpeg({ quality: 82, mozjpeg: true, chromaSubsampling: "4:4:4" })
    .toBuffer();
}

async function animate(drawings: readonly string[]): Promise<Buffer> {
  const frames = await Promise.all(
    drawings.map((svg) => open(svg).ensureAlpha().raw().toBuffer({ resolveWithObject: true })),
  );
  const { width, height } = frames[0]!.info;
  const pixels = frames.map(({ data }) => new Uint8Array(data).buffer);
  const delays = frames.map(() => frameMs);
  return Buffer.from(UPNG.encode(pixels, width, height, 0, delays));
}

async function makeIcons(pageFolder: string): Promise<void> {
  const draw = async (size: number) => ({
    size,
    png: await open(suiteEmblem, size / EMBLEM)
      .png()
      .toBuffer(),
  });
  await write(join(pageFolder, "favicon.ico"), packIcon(await Promise.all(iconSizes.map(draw))));
  for (const { size, png } of await Promise.all(logoSizes.map(draw)))
    await write(join(pageFolder, `logo${size}.png`), png);
}

async function write(file: string, bytes: Uint8Array): Promise<void> {
  await mkdir(dirname(file), { recursive: true });
  await writeFile(file, bytes);
}
