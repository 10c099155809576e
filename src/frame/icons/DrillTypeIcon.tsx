import type { ReactNode } from "react";
import { KIVDrillType } from "../../core/KIVDrillType";
import { ReadingSubject } from "../../drills/yosk/readingSubjects";
import { ZAVDrillType } from "../../drills/ZAVDrillType";
import "./DrillTypeIcon.css";
import { EngravedSign, type EngravedSignName } from "./engravedSigns";

/** A type of drill, or in the reading app what is read. */
export type DrillTypeIconId = ZAVDrillType | KIVDrillType | ReadingSubject;

/** From a line to the space above it. */
const half = 50;
const lines = [-2, -1, 0, 1, 2];

const Staff = ({ from = -400 }) => (
  <path className="DrillTypeIcon__Lines" d={lines.map((line) => `M${from} ${line * 2 * half}H400`).join("")} />
);

/** Something is heard. */
const Sound = () => <path className="DrillTypeIcon__Sound" d="M-352 -92Q-300 0 -352 92M-272 -152Q-184 0 -272 152" />;

/** The taps that the user plays with one hand, at the moments given from left to right. */
const Taps = ({ at, y = 0 }: { at: readonly number[]; y?: number }) =>
  at.map((x) => <circle key={x} cx={x} cy={y} r="46" />);

/** Notes on lines and in spaces, counted from the middle line up; with a step between them they follow each other. */
const notes = (positions: readonly number[], from: number, step = 0, name: EngravedSignName = "head") =>
  positions.map((position, n) => <EngravedSign key={position} name={name} x={from + n * step} y={-position * half} />);

/** An eighth and two sixteenths under their beams, in the middle of the icon or right of its sound. */
function Beat({ x = 0, y = 0, turned = false }: { x?: number; y?: number; turned?: boolean }) {
  const places = [-200, 40, 200] as const;
  const stemAt = (place: number) => place + 40;
  const beam = (from: number, top: number) => `M${stemAt(from)} ${top}H${stemAt(places[2]) + 14}v46H${stemAt(from)}Z`;
  return (
    <g transform={`translate(${x} ${y}) rotate(${turned ? 180 : 0})`}>
      {places.map((place) => (
        <g key={place}>
          <EngravedSign name="head" x={place} y={0} />
          <path d={`M${stemAt(place)} -20V-240h14V-20Z`} />
        </g>
      ))}
      <path d={beam(places[0], -240) + beam(places[1], -170)} />
    </g>
  );
}

const clefOn = (name: EngravedSignName, line: number) => (
  <>
    <Staff />
    <EngravedSign name={name} x={0} y={-line * 2 * half} />
  </>
);

/** The drill types' icons: heard notes beside their sound, read ones on a staff, open ones for the user to write. */
const drawings: Readonly<Record<DrillTypeIconId, ReactNode>> = {
  [ZAVDrillType.IntervalSpelling]: [<Staff key="staff" />, notes([-3], -150), notes([2], 150, 0, "openHead")],
  [ZAVDrillType.IntervalRecognition]: [<Sound key="sound" />, notes([-2, 3], 0, 220)],
  [ZAVDrillType.IntervalSpellingRecognition]: [<Staff key="staff" />, notes([-3, 2], -150, 300)],
  [ZAVDrillType.ChordSpelling]: [<Staff key="staff" />, notes([-3], 0), notes([-1, 1], 0, 0, "openHead")],
  [ZAVDrillType.ChordRecognition]: [<Sound key="sound" />, notes([-2, 0, 2], 110)],
  [ZAVDrillType.ChordSpellingRecognition]: [<Staff key="staff" />, notes([-3, -1, 1], 0)],
  [ZAVDrillType.ScaleSpelling]: [
    <Staff key="staff" />,
    notes([-4], -280),
    notes([-3, -2, -1, 0], -140, 140, "openHead"),
  ],
  [ZAVDrillType.ScaleRecognition]: [<Sound key="sound" />, notes([-3, -1, 1, 3], -100, 130)],
  [ZAVDrillType.ScaleSpellingRecognition]: [<Staff key="staff" />, notes([-4, -3, -2, -1, 0], -280, 140)],
  [ZAVDrillType.MelodicDictation]: [
    <Sound key="sound" />,
    <Staff key="staff" from={-180} />,
    notes([-2, 1, -1, 3], -110, 140, "openHead"),
  ],
  [ZAVDrillType.ChordDegreeRecognition]: [
    <Sound key="sound" />,
    notes([-5, -3, -1], -60),
    notes([-2, 0, 2], 120),
    notes([1, 3, 5], 300),
  ],

  [KIVDrillType.RhythmImitation]: [<Sound key="sound" />, <Taps key="taps" at={[-100, 140, 300]} />],
  [KIVDrillType.RhythmReading]: [<Beat key="beat" y={80} />, <Taps key="taps" at={[-200, 40, 200]} y={250} />],
  [KIVDrillType.RhythmDictations]: [<Sound key="sound" />, <Beat key="beat" x={110} y={110} />],
  [KIVDrillType.TwoVoiceRhythmReading]: [<Beat key="upper" y={-76} />, <Beat key="lower" y={76} turned />],
  [KIVDrillType.TwoVoiceRhythmDictations]: [
    <Sound key="sound" />,
    <Beat key="upper" x={110} y={-76} />,
    <Beat key="lower" x={110} y={76} turned />,
  ],

  [ReadingSubject.Treble]: clefOn("clefG", 0),
  [ReadingSubject.Bass]: clefOn("clefF", 0),
  [ReadingSubject.Soprano]: clefOn("clefC", -2),
  [ReadingSubject.MezzoSoprano]: clefOn("clefC", -1),
  [ReadingSubject.Alto]: clefOn("clefC", 0),
  [ReadingSubject.Tenor]: clefOn("clefC", 1),
  [ReadingSubject.Baritone]: clefOn("clefF", -1),
  [ReadingSubject.Keys]: (
    <>
      <Staff />
      <EngravedSign name="sharp" x={-150} y={-4 * half} />
      <EngravedSign name="sharp" x={0} y={-half} />
      <EngravedSign name="sharp" x={150} y={-5 * half} />
    </>
  ),
  [ReadingSubject.MixedClefs]: (
    <>
      <Staff />
      <EngravedSign name="clefG" x={-190} y={0} />
      <EngravedSign name="clefF" x={190} y={0} />
    </>
  ),
};

/** Tells at the side of a card what a drill is about, in the colour of the text around it. */
export const DrillTypeIcon = ({ type }: { type: DrillTypeIconId }) => (
  <svg className="DrillTypeIcon" viewBox="-400 -400 800 800" fill="currentColor" aria-hidden="true">
    {drawings[type]}
  </svg>
);
