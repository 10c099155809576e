import { electricGuitar } from "../kit/electricGuitar";
import { electricPiano } from "../kit/electricPiano";
import { grandPiano } from "../kit/grandPiano";
import { harp } from "../kit/harp";
import { harpsichord } from "../kit/harpsichord";
import { FOCUS, MIDDLE } from "../kit/light";
import { staff } from "../kit/lines";
import type { Ink } from "../kit/palette";
import { place } from "../kit/shapes";
import { uprightPiano } from "../kit/uprightPiano";
import { doubleBass, violin } from "../kit/violins";

/** The five lines come in from the left and end under the instrument, the middle one at this point. */
const linesTo = (ink: Ink, x: number, y = 0) => place(-FOCUS, y - MIDDLE, staff(ink, 0, FOCUS + x));

export const grand = (ink: Ink) => linesTo(ink, -200) + place(24, -4, grandPiano(ink), { scale: 1.06 });

export const upright = (ink: Ink) => linesTo(ink, -150) + place(10, -6, uprightPiano(ink));

export const electric = (ink: Ink) => linesTo(ink, -200) + place(10, -4, electricPiano(ink, -8));

export const twoManuals = (ink: Ink) => linesTo(ink, -200, 24) + place(26, 0, harpsichord(ink, -10), { scale: 0.98 });

export const guitar = (ink: Ink) => linesTo(ink, -194, 100) + place(4, -16, electricGuitar(ink, -25), { scale: 0.98 });

export const concertHarp = (ink: Ink) => linesTo(ink, -120) + place(4, -2, harp(ink), { scale: 0.96 });

export const bowed = (ink: Ink) => linesTo(ink, -176, 88) + place(20, -14, violin(ink, -27));

export const plucked = (ink: Ink) => linesTo(ink, -140, 66) + place(22, -22, doubleBass(ink, -30), { scale: 1.04 });
