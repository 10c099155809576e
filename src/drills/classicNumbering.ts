import { AppId } from "../core/AppId";
import { classicDrills, type DrillEntry } from "./drillTable";
import type { DrillType } from "./DrillType";

/** Levels count from 1, as do the chapters of a level. */
interface ClassicChapter {
  readonly level: number;
  readonly chapter: number;
}

/** The place of a classic drill in its app. */
export interface ClassicPlace extends ClassicChapter {
  readonly drill: number;
}

/** A drill by its number or by its place. */
export type ClassicAddress = [number: number] | [level: number, chapter: number, drill: number];

/** A number joins level, chapter and drill: with one digit each in Zavelin, with two in the other apps. */
const getBase = (app: AppId) => (app === AppId.ZAV ? 10 : 100);

export function getNumber(app: AppId, level: number, chapter: number, drill: number): number {
  return getChapterKey(app, level, chapter) * getBase(app) + drill;
}

/** The key under which the store remembers a chapter. */
export function getChapterKey(app: AppId, level: number, chapter: number): number {
  return level * getBase(app) + chapter;
}

export function getPlaceOfChapter(app: AppId, chapterKey: number): ClassicChapter {
  const base = getBase(app);
  return { level: Math.floor(chapterKey / base), chapter: chapterKey % base };
}

/** The place that a number stands for, whether or not there is a drill. */
export function getPlace(app: AppId, number: number): ClassicPlace {
  const base = getBase(app);
  return { ...getPlaceOfChapter(app, Math.floor(number / base)), drill: number % base };
}

export function getPlaceOfAddress(app: AppId, address: ClassicAddress): ClassicPlace {
  if (address.length === 1) return getPlace(app, address[0]);
  const [level, chapter, drill] = address;
  return { level, chapter, drill };
}

export function getNumberOfLevels(app: AppId): number {
  return classicDrills[app].length;
}

export function getNumberOfChapters(app: AppId, level: number): number {
  return classicDrills[app][level - 1]?.length ?? 0;
}

export function getNumberOfDrills(app: AppId, level: number, chapter: number): number {
  return classicDrills[app][level - 1]?.[chapter - 1]?.length ?? 0;
}

export function getNumberOfDrillsOfLevel(app: AppId, level: number): number {
  return classicDrills[app][level - 1]?.flat().length ?? 0;
}

export function getTotalNumberOfDrills(app: AppId): number {
  return classicDrills[app].flat(2).length;
}

function findDrill(app: AppId, address: ClassicAddress): DrillEntry | undefined {
  const { level, chapter, drill } = getPlaceOfAddress(app, address);
  return classicDrills[app][level - 1]?.[chapter - 1]?.[drill - 1];
}

export function isAValidDrill(app: AppId, ...address: ClassicAddress): boolean {
  return findDrill(app, address) !== undefined;
}

export function getType(app: AppId, ...address: ClassicAddress): DrillType {
  const found = findDrill(app, address);
  if (!found) throw new Error(`${address.join(".")} is not a valid drill number`);
  return found.type;
}

/** Whether the notes of a question sound together. Only Zavelin has such drills. */
export function isHarmonic(app: AppId, number: number): boolean {
  return findDrill(app, [number])?.isHarmonic ?? false;
}

/** The first drill of the chapter that follows, if any does. */
export function getNextChapter(app: AppId, { level, chapter }: ClassicChapter): ClassicPlace | undefined {
  if (chapter < getNumberOfChapters(app, level)) return { level, chapter: chapter + 1, drill: 1 };
  return level < getNumberOfLevels(app) ? { level: level + 1, chapter: 1, drill: 1 } : undefined;
}

export function getNextDrill(app: AppId, place: ClassicPlace): ClassicPlace | undefined {
  const { level, chapter, drill } = place;
  return drill < getNumberOfDrills(app, level, chapter) ? { ...place, drill: drill + 1 } : getNextChapter(app, place);
}
