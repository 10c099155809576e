import { AppId } from "../../src/core/AppId";
import { badges } from "./badges";
import { card, page, picture, thumbnail, vignette, type Drawing } from "./kit/light";
import { AMBER, IVORY, PAPER, afterglow, dimmed, paletteFrom, type Ink, type Palette } from "./kit/palette";
import { badge, emblem, figure, portrait } from "./kit/tiles";
import { clouds } from "./scenes/clouds";
import * as emblems from "./scenes/emblems";
import * as frame from "./scenes/frame";
import * as kiv from "./scenes/kiv";
import * as links from "./scenes/links";
import * as soundBanks from "./scenes/soundBanks";
import * as suite from "./scenes/suite";
import * as titles from "./scenes/titles";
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

const AMBER_ON_WHITE = "#f0a32e";

/** A page to write on, in the light of one colour or of several. */
const background = (night: Ink, ...lamps: readonly Palette[]) =>
  page(
    lamps.map((lamp) => dimmed(lamp, night.ground)),
    night,
    suite.calm,
  );

interface AppArtwork {
  title: (colour: string, sounding: string) => string;
  scene: Drawing;
  /** What the app is known by: on a tile, and large and faint on a dark page. */
  sign: Drawing;
  signOnTile?: Drawing;
}

/** What every app has, in its colour. The theme in the name of a title is that of the page around it. */
const ofApp = (folder: string, palette: Palette, { title, scene, sign, signOnTile = sign }: AppArtwork) => ({
  [`${folder}/app.jpg`]: picture(palette, scene),
  [`${folder}/app_thumbnail.jpg`]: thumbnail(palette, scene),
  [`${folder}/app_title-light.png`]: title(palette.light.ground, AMBER_ON_WHITE),
  [`${folder}/app_title-dark.png`]: title(IVORY, AMBER),
  [`${folder}/app_flat_rounded.png`]: emblem(palette.light, signOnTile),
  [`${folder}/app_icon_background.svg`]: figure(afterglow(palette), sign),
  [`${folder}/leaderboards.jpg`]: picture(palette, suite.ranks),
  [`${folder}/leaderboards_background.jpg`]: background(palette.shade, palette),
});

/** Above the pages of an app's tutorials. */
const tutorialOf = (folder: string, palette: Palette, scene: Drawing, scale = 1) => ({
  [`${folder}/wizard-light.svg`]: vignette(palette, scene, palette.light.ground, scale),
  [`${folder}/wizard-dark.svg`]: vignette(palette, scene, palette.light.side, scale),
});

const cloudsOf = (theme: string, face: string, side: string) =>
  Object.fromEntries(clouds(face, side).map((cloud, n) => [`wizard_cloud${n + 1}-${theme}.svg`, cloud]));

const achievementsOf = (app: AppId, { light }: Palette) =>
  Object.fromEntries(
    Object.entries(badges[app]).map(([id, { scene, mastery }]) => [
      `${app}/achievements/${id}.png`,
      badge(light, scene, mastery),
    ]),
  );

/** The shares of a table's width at which its columns end. */
const columns = { 2: [1 / 2], 3: [1 / 2, 3 / 4] };

export const suiteEmblem = emblem(PAPER, emblems.threeNotes);

/**
 * Every picture by its file, as SVG; a list of drawings is an animation. A picture has the colour of the header that it
 * fades into.
 */
export const catalogue: Readonly<Record<string, string | readonly string[]>> = {
  ...achievementsOf(AppId.ZAV, red),
  ...ofApp("zav", red, { title: titles.zavelin, scene: zav.fork, sign: emblems.tuningFork }),
  "zav/easy_mode.jpg": picture(red, zav.firstSound),
  "zav/classic_mode.jpg": picture(red, zav.listening),
  "zav/level1.jpg": picture(red, zav.harmonic(1)),
  "zav/level2.jpg": picture(orange, zav.harmonic(2)),
  "zav/level3.jpg": picture(blue, zav.harmonic(3)),
  "zav/level4.jpg": picture(green, zav.harmonic(4)),

  ...achievementsOf(AppId.KIV, green),
  ...ofApp("kiv", green, { title: titles.kivrel, scene: kiv.pulse, sign: emblems.metronome }),
  "kiv/classic_mode.jpg": picture(green, kiv.drumming),
  "kiv/free_practice.jpg": picture(green, kiv.free),
  "kiv/polyrhythms.jpg": picture(green, kiv.polyrhythm),
  "kiv/level1.jpg": picture(green, kiv.divided(0)),
  "kiv/level2.jpg": picture(blue, kiv.divided(0, 2)),
  "kiv/level3.jpg": picture(red, kiv.divided(0, 2, 3)),
  "kiv/level4.jpg": picture(orange, kiv.divided(0, 1, 2, 3)),

  ...achievementsOf(AppId.YOSK, blue),
  ...ofApp("yosk", blue, {
    title: titles.yoskel,
    scene: yosk.reading,
    sign: emblems.bassClef,
    signOnTile: emblems.bassClefOnStaff,
  }),
  "yosk/classic_mode.jpg": picture(blue, yosk.score),
  "yosk/level1.jpg": picture(blue, yosk.treble),
  "yosk/level2.jpg": picture(green, yosk.alto),
  "yosk/level3.jpg": picture(red, yosk.soprano),

  "arcade_mode.jpg": picture(arcade, suite.road),
  "custom_training.jpg": picture(slate, suite.writing),
  "achievements.jpg": picture(brass, suite.fanfare),
  "leaderboards.jpg": picture(slate, suite.ranks),
  "sound_banks.jpg": picture(slate, suite.strings),
  "suite_background.jpg": background(night, red, green, blue),
  "custom_training_background.jpg": background(slate.shade, slate),

  "sound_banks/piano.jpg": card(slate, soundBanks.grand),
  "sound_banks/piano_vintage.jpg": card(slate, soundBanks.upright),
  "sound_banks/rhodes.jpg": card(slate, soundBanks.electric),
  "sound_banks/guitar.jpg": card(slate, soundBanks.guitar),
  "sound_banks/harpsichord.jpg": card(slate, soundBanks.twoManuals),
  "sound_banks/harp.jpg": card(slate, soundBanks.concertHarp),
  "sound_banks/strings.jpg": card(slate, soundBanks.bowed),
  "sound_banks/strings_pizzicato.jpg": card(slate, soundBanks.plucked),

  "app.png": suiteEmblem,
  "no_avatar.png": portrait(slate.light, emblems.person),
  "hatching_img-light.png": frame.hatching("#00000012"),
  "hatching_img-dark.png": frame.hatching("#ffffff14"),
  "wizard_halo-light.png": frame.halo(AMBER, 0.4),
  "wizard_halo-dark.png": frame.halo(IVORY, 0.22),
  ...tutorialOf("zav", red, zav.listening),
  ...tutorialOf("kiv", green, kiv.pulse, 1.1),
  ...tutorialOf("yosk", blue, yosk.score, 0.84),
  ...cloudsOf("light", IVORY, "#e3d0b1"),
  ...cloudsOf("dark", "#5d6470", "#414752"),
  "leaderboard_array/2cols_top.png": frame.tableTop(columns[2]),
  "leaderboard_array/2cols.png": frame.tableMiddle(columns[2]),
  "leaderboard_array/2cols_bottom.png": frame.tableBottom(columns[2]),
  "leaderboard_array/3cols_top.png": frame.tableTop(columns[3]),
  "leaderboard_array/3cols.png": frame.tableMiddle(columns[3]),
  "leaderboard_array/3cols_bottom.png": frame.tableBottom(columns[3]),
  "download.apng": Array.from({ length: 16 }, (_, n) => frame.download(n / 16)),

  "facebook.svg": links.letterF,
  "bluesky.svg": links.butterfly,
  "instagram.svg": links.camera,
  "maker_logo.svg": titles.lorvan(IVORY, AMBER),
};
