import fc from "fast-check";
import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { KIVDrillType } from "../../core/KIVDrillType";
import { DrillConfig } from "../rhythm/DrillConfig";
import { CustomDrill } from "./CustomDrill";
import { compareCustomDrills, CustomDrillComparison } from "./compareCustomDrills";

const { ZAV, KIV, YOSK } = AppId;

test("a drill survives its string, whatever its name", () => {
  const text = fc.string({ unit: "grapheme", maxLength: 200 });
  fc.assert(
    fc.property(text, text, fc.array(fc.integer(), { minLength: 1 }), (name, description, numbers) => {
      const drill = new CustomDrill(ZAV, 2);
      drill.setProperty("numbers", numbers);
      drill.setCustomName(name);
      drill.setCustomDescription(description);
      const string = drill.getString();
      const read = new CustomDrill(ZAV, string);
      expect(read.getString()).toBe(string);
      expect(read.getPropertyArray("numbers")).toEqual(numbers);
      expect(read.getCustomName()).toBe(drill.getCustomName());
      expect(string).not.toMatch(/[\n\r\t]/);
      expect(drill.getCustomName()).toBe(name.replace(/[|=]/g, "").slice(0, drill.getCustomName().length));
      expect(new TextDecoder().decode(new TextEncoder().encode(string))).toBe(string);
    }),
  );
});

test("a name is cut to its length, but never through a character", () => {
  const drill = new CustomDrill(ZAV);
  drill.setCustomName(`a=b|${"x".repeat(61)}🎵🎵`);
  expect(drill.getCustomName()).toBe(`ab${"x".repeat(61)}`);
  drill.setCustomName("");
  expect(drill.getString()).toBe("1");
});

test("strings of other clients are read with good will and written in order", () => {
  const drill = new CustomDrill(ZAV, "2|numbers=2, 4|Questions=8|speed=435ms|CUSTOMNAME=a\\/b");
  expect(drill.getProperty("questions", 0)).toBe(0);
  expect(drill.getCustomName()).toBe("a/b");
  drill.setProperty("numbers", 3);
  drill.setProperty("speed", []);
  expect(drill.getString()).toBe("2|numbers=3|Questions=8|customName=a\\/b");
});

test.each([
  { string: "", message: "Not a valid type. Custom drill string: " },
  { string: "2|", message: "Not a valid property string: . CustomDrill string was: 2|" },
  {
    string: "2|numbers=2,,4",
    message: "Not a valid property array value: 2,,4. CustomDrill string was: 2|numbers=2,,4",
  },
  { string: "2|speed=", message: "Not a valid property value: . CustomDrill string was: 2|speed=" },
  { string: "2|speed=1000000000000000000000", message: "Not a valid property value: 1000000000000000000000." },
])("'$string' is no drill", ({ string, message }) => {
  expect(() => new CustomDrill(ZAV, string)).toThrow(message);
});

test("the configuration of a rhythm drill has the last word, once it has been read", () => {
  const config = DrillConfig.getDefaultConfig(KIVDrillType.RhythmReading);
  const drill = new CustomDrill(KIV, `21|questions=8|drillConfig=${btoa(JSON.stringify(config)).replace(/=+$/, "")}`);
  expect(drill.getProperty("questions", 0)).toBe(8);
  drill.getDrillConfig().tempo = 90;
  expect(drill.getProperty("questions", 0)).toBe(12);
  expect(drill.getProperty("QUESTIONS", 0)).toBe(12);
  const read = new CustomDrill(KIV, drill.getString());
  expect(read.getProperty("questions", 0)).toBe(12);
  expect(read.getDrillConfig().tempo).toBe(90);
  expect(read.getString()).toBe(drill.getString());
});

test("a rhythm drill without a configuration has that of its type; a broken one fails when it is needed", () => {
  const drill = new CustomDrill(KIV, KIVDrillType.RhythmDictations);
  expect(drill.getString()).toBe("22|drillConfig=");
  expect(new CustomDrill(KIV, drill.getString()).getDrillConfig().timeLimit).toBe(24_000);
  const broken = new CustomDrill(KIV, "22|drillConfig=!!");
  expect(() => broken.getDrillConfig()).toThrow("Not a valid drill config string: !!");
});

const { Equal, ScoreCompatible, ScoreIncompatible } = CustomDrillComparison;
const withTempo = (tempo: number) => {
  const drill = new CustomDrill(KIV);
  drill.getDrillConfig().tempo = tempo;
  return drill.getString();
};

test.each([
  { app: ZAV, stored: "2|numbers=2|name=1", edited: "2|name=1|numbers=2", result: Equal },
  { app: ZAV, stored: "2|numbers=2|name=1", edited: "2|numbers=2|name=2", result: ScoreCompatible },
  { app: ZAV, stored: "2|numbers=2", edited: "2|numbers=2|description=1", result: ScoreCompatible },
  { app: ZAV, stored: "2|numbers=2", edited: "2|numbers=2|customName=Thirds", result: ScoreCompatible },
  { app: ZAV, stored: "5|chords=1,2", edited: "5|chords=2,1", result: ScoreIncompatible },
  { app: ZAV, stored: "5|chords=1,2", edited: "5|chords=1,2|weights=1,2", result: ScoreIncompatible },
  { app: ZAV, stored: "5|chords=1|score=900", edited: "5|chords=1", result: ScoreIncompatible },
  { app: ZAV, stored: "4|chords=1", edited: "6|chords=1", result: ScoreIncompatible },
  { app: KIV, stored: withTempo(60), edited: withTempo(60), result: Equal },
  { app: KIV, stored: withTempo(60), edited: withTempo(61), result: ScoreIncompatible },
  { app: YOSK, stored: "31|clefs=2", edited: "31|clefs=2,4", result: ScoreIncompatible },
])("from $stored to $edited: $result", ({ app, stored, edited, result }) => {
  expect(compareCustomDrills(new CustomDrill(app, stored), new CustomDrill(app, edited))).toBe(result);
});
