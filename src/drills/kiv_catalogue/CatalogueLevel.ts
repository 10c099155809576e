import type { KIVDrillType } from "../../core/KIVDrillType";
import { RhythmElement } from "../../music/rhythm/RhythmElement";
import { parseBars, parseItems, parseTimeSignature } from "../../music/rhythm/rhythmNotation";
import type { ClassicModeDrill } from "../ClassicModeDrill";
import { DrillConfig } from "../rhythm/DrillConfig";
import { parseElementList } from "./parseElementList";
import { applyQuestionShape, type QuestionShape } from "./QuestionShape";

/** The points that all right answers of a classic drill earn together, however many questions it has. */
const pointsPerDrill = 4800;

/** The longer a dictation may take, the less a second saved is worth. */
const bonusPointsBySeconds = { 20: 120, 28: 85, 32: 75, 36: 75, 40: 60, 48: 50, 60: 40 };

/** Level, chapter and drill. */
export type DrillName = `${number}.${number}.${number}`;

/** The settings of a classic drill. Everything else is the default of its type, which the table of all drills tells. */
interface Entry extends QuestionShape {
  /** The list of elements for each time signature. */
  readonly meters: Readonly<Record<string, string>>;
  /** Single items that a dictation never asks for but offers, so that the wheel does not give the answer away. */
  readonly alsoOnWheel?: string;
  /** The time for an answer in a dictation. */
  readonly seconds?: keyof typeof bonusPointsBySeconds;
  readonly numberOfQuestions?: number;
  readonly swing?: boolean;
}

/** Drills that practice the same material: what they share, and for each of them what it does differently. */
export interface DrillGroup extends Entry {
  readonly drills: Readonly<Record<DrillName, Partial<Entry>>>;
}

/** A drill that has fixed questions asks these, in order, and no others. */
export type FixedQuestions = Readonly<Record<DrillName, readonly string[]>>;

/** The classic drills of one level, kept as text and built anew at each request. */
export class CatalogueLevel {
  readonly groups: readonly DrillGroup[];
  readonly fixedQuestions: FixedQuestions;
  private readonly level: number;

  constructor(level: number, groups: readonly DrillGroup[], fixedQuestions: FixedQuestions) {
    this.level = level;
    this.groups = groups;
    this.fixedQuestions = fixedQuestions;
  }

  /** Null for a drill of another level. One that this level does not have gets the bare default of its type. */
  getDrillConfig({ type, level, chapter, drill }: ClassicModeDrill): DrillConfig | null {
    if (level !== this.level) return null;
    const name: DrillName = `${level}.${chapter}.${drill}`;
    const group = this.groups.find(({ drills }) => name in drills);
    if (!group) return DrillConfig.getDefaultConfig(type as KIVDrillType);
    return buildConfig(type as KIVDrillType, { ...group, ...group.drills[name] }, this.fixedQuestions[name]);
  }
}

function buildConfig(type: KIVDrillType, entry: Entry, fixedQuestions: readonly string[] | undefined): DrillConfig {
  const config = DrillConfig.getDefaultConfig(type);
  applyQuestionShape(config, type, entry);
  config.swingEighths = entry.swing ?? false;
  config.numberOfQuestions = fixedQuestions?.length ?? entry.numberOfQuestions ?? config.numberOfQuestions;
  config.pointsPerAnswer = pointsPerDrill / config.numberOfQuestions;
  if (entry.seconds) {
    config.timeLimit = entry.seconds * 1000;
    config.bonusPoints = bonusPointsBySeconds[entry.seconds];
  }

  for (const [meter, elements] of Object.entries(entry.meters)) {
    const timeSignature = parseTimeSignature(meter);
    config.addTimeSignature(timeSignature);
    config.setRhythmElements(timeSignature, parseElementList(elements));
  }

  const { timeSignature } = config.timeSignatures![0]!;
  for (const item of entry.alsoOnWheel ? parseItems(entry.alsoOnWheel) : []) {
    config.addRhythmElement(timeSignature, new RhythmElement(item), 0);
  }
  for (const question of fixedQuestions ?? []) config.addQuestion(...parseBars(question, timeSignature, config.tempo));
  return config;
}
