import { page, picture, thumbnail, type Drawing } from "./kit/light";
import { IVORY, PAPER, afterglow, dimmed, paletteFrom, type Ink, type Palette } from "./kit/palette";
import { emblem, figure, portrait } from "./kit/tiles";
import * as emblems from "./scenes/emblems";
import * as frame from "./scenes/frame";
import * as kiv from "./scenes/kiv";
import * as links from "./scenes/links";
import * as suite from "./scenes/suite";
import { title } from "./scenes/titles";
import * as yosk from "./scenes/yosk";
import * as zav from "./scenes/zav";

const red = paletteFrom("#a32b30");
const green = paletteFrom("#55ad7e");
const blue = paletteFrom("#36778e");
const orange = paletteFrom("#ee6a4c");
const arcade = paletteFrom("#1f4265");
const slate = paletteFrom("#4c5b54");
const brass = paletteFrom("#96702f");
const night = paletteFrom("#3a5068").shade;

/** A page to write on, in the light of one colour or of several. */
const background = (night: Ink, ...lamps: readonly Palette[]) =>
  page(
    lamps.map((lamp) => dimmed(lamp, night.ground)),
    night,
    suite.calm,
  );

/** What every app has, in its colour: a scene, and a sign that stands on a tile or, large and faint, on a dark page. */
const ofApp = (folder: string, palette: Palette, scene: Drawing, sign: Drawing, signOnTile = sign) => ({
  [`${folder}/app.jpg`]: picture(palette, scene),
  [`${folder}/app_thumbnail.jpg`]: thumbnail(palette, scene),
  [`${folder}/app_flat_rounded.png`]: emblem(palette.light, signOnTile),
  [`${folder}/app_icon_background.svg`]: figure(afterglow(palette), sign),
  [`${folder}/leaderboards.jpg`]: picture(palette, suite.ranks),
  [`${folder}/leaderboards_background.jpg`]: background(palette.shade, palette),
});

const zavTitle = { width: 480, height: 151, lettersWidth: 430 };
const kivTitle = { width: 480, height: 151, lettersWidth: 314 };
/** Taller than the others, so that its letters look as large where all three have the same height. */
const yoskTitle = { width: 480, height: 225, lettersWidth: 470 };

/**
 * Every picture by its file, as SVG; a list of drawings is an animation. A picture has the colour of the header that it
 * fades into.
 */
export const catalogue: Readonly<Record<string, string | readonly string[]>> = {
  ...ofApp("zav", red, zav.fork, emblems.tuningFork),
  "zav/app_title-light.png": title("Zavelin", "#a32b30", "#f0a32e", zavTitle),
  "zav/app_title-dark.png": title("Zavelin", IVORY, "#ffb84a", zavTitle),
  "zav/easy_mode.jpg": picture(red, zav.firstSound),
  "zav/classic_mode.jpg": picture(red, zav.listening),
  "zav/level1.jpg": picture(red, zav.harmonic(1)),
  "zav/level2.jpg": picture(orange, zav.harmonic(2)),
  "zav/level3.jpg": picture(blue, zav.harmonic(3)),
  "zav/level4.jpg": picture(green, zav.harmonic(4)),

  ...ofApp("kiv", green, kiv.pulse, emblems.metronome),
  "kiv/app_title-light.png": title("Kivrel", "#2f8a5e", "#f0a32e", kivTitle),
  "kiv/app_title-dark.png": title("Kivrel", IVORY, "#ffb84a", kivTitle),
  "kiv/classic_mode.jpg": picture(green, kiv.drumming),
  "kiv/free_practice.jpg": picture(green, kiv.free),
  "kiv/polyrhythms.jpg": picture(green, kiv.polyrhythm),
  "kiv/level1.jpg": picture(green, kiv.divided(0)),
  "kiv/level2.jpg": picture(blue, kiv.divided(0, 2)),
  "kiv/level3.jpg": picture(red, kiv.divided(0, 2, 3)),
  "kiv/level4.jpg": picture(orange, kiv.divided(0, 1, 2, 3)),

  ...ofApp("yosk", blue, yosk.reading, emblems.bassClef, emblems.bassClefOnStaff),
  "yosk/app_title-light.png": title("Yoskel", "#36778e", "#f0a32e", yoskTitle),
  "yosk/app_title-dark.png": title("Yoskel", IVORY, "#ffb84a", yoskTitle),
  "yosk/classic_mode.jpg": picture(blue, yosk.score),
  "yosk/level1.jpg": picture(blue, yosk.treble),
  "yosk/level2.jpg": picture(green, yosk.alto),
  "yosk/level3.jpg": picture(red, yosk.soprano),

  "app.png": emblem(PAPER, emblems.threeNotes),
  "no_avatar.png": portrait(slate.light, emblems.person),
  "arcade_mode.jpg": picture(arcade, suite.road),
  "custom_training.jpg": picture(orange, suite.writing),
  "achievements.jpg": picture(brass, suite.fanfare),
  "leaderboards.jpg": picture(slate, suite.ranks),
  "sound_banks.jpg": picture(slate, suite.strings),
  "suite_background.jpg": background(night, red, green, blue),
  "custom_training_background.jpg": background(orange.shade, orange),

  "hatching_img-light.png": frame.hatching("#00000012"),
  "hatching_img-dark.png": frame.hatching("#ffffff14"),
  "wizard_halo-light.png": frame.halo("#ffb84a", 0.4),
  "wizard_halo-dark.png": frame.halo(IVORY, 0.22),
  "leaderboard_array/2cols_top.png": frame.tableFrame("top", [1 / 2]),
  "leaderboard_array/2cols.png": frame.tableFrame("middle", [1 / 2]),
  "leaderboard_array/2cols_bottom.png": frame.tableFrame("bottom", [1 / 2]),
  "leaderboard_array/3cols_top.png": frame.tableFrame("top", [1 / 2, 3 / 4]),
  "leaderboard_array/3cols.png": frame.tableFrame("middle", [1 / 2, 3 / 4]),
  "leaderboard_array/3cols_bottom.png": frame.tableFrame("bottom", [1 / 2, 3 / 4]),
  "download.apng": Array.from({ length: 16 }, (_, n) => frame.download(n / 16)),

  "facebook.svg": links.letterF,
  "bluesky.svg": links.butterfly,
  "instagram.svg": links.camera,
  "maker_logo.svg": title("Lorvan", IVORY, "#ffb84a", { width: 300, height: 90, lettersWidth: 270 }),
};
