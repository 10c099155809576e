import { easyDrills } from "./drillTable";
import type { ZAVDrillType } from "./ZAVDrillType";

/** The place of a drill in the easy mode of Zavelin. Both parts count from 1. */
export interface EasyPlace {
  readonly chapter: number;
  readonly drill: number;
}

/** A drill by its number or by its place. */
export type EasyAddress = [number: number] | [chapter: number, drill: number];

export function getNumber(chapter: number, drill: number): number {
  return chapter * 10 + drill;
}

export function getPlace(...address: EasyAddress): EasyPlace {
  const [first, drill] = address;
  return drill === undefined ? { chapter: Math.floor(first / 10), drill: first % 10 } : { chapter: first, drill };
}

export function getNumberOfChapters(): number {
  return easyDrills.length;
}

export function getNumberOfDrills(chapter: number): number {
  return easyDrills[chapter - 1]?.length ?? 0;
}

export function getTotalNumberOfDrills(): number {
  return easyDrills.flat().length;
}

function findDrill(address: EasyAddress) {
  const { chapter, drill } = getPlace(...address);
  return easyDrills[chapter - 1]?.[drill - 1];
}

export function isAValidDrill(...address: EasyAddress): boolean {
  return findDrill(address) !== undefined;
}

export function getType(...address: EasyAddress): ZAVDrillType {
  const found = findDrill(address);
  if (!found) throw new Error(`${address.join(".")} is not a valid drill number`);
  return found.type;
}

/** Whether the notes of a question sound together. */
export function isHarmonic(number: number): boolean {
  return findDrill([number])?.isHarmonic ?? false;
}

/** The first drill of the chapter that follows, if any does. */
export function getNextChapter({ chapter }: Omit<EasyPlace, "drill">): EasyPlace | undefined {
  return chapter < getNumberOfChapters() ? { chapter: chapter + 1, drill: 1 } : undefined;
}

export function getNextDrill(place: EasyPlace): EasyPlace | undefined {
  const { chapter, drill } = place;
  return drill < getNumberOfDrills(chapter) ? { chapter, drill: drill + 1 } : getNextChapter(place);
}
