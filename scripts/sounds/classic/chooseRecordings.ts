import type { RecordedInstrument } from "./Instrument";

interface Share {
  recordedKey: number;
  share: number;
}

/** The recordings that a note is made of, and how strong each of them is. */
export function chooseRecordings({ recordedKeys, isBowed }: RecordedInstrument, key: number): Share[] {
  const below = recordedKeys.findLast((recorded) => recorded <= key);
  const above = recordedKeys.find((recorded) => recorded >= key);
  if (below === undefined || above === undefined || below === above)
    return [{ recordedKey: (below ?? above)!, share: 1 }];
  const place = (key - below) / (above - below);
  if (!isBowed) return [{ recordedKey: place > 1 / 2 ? above : below, share: 1 }];
  // Sounds that have nothing to do with each other add up in power, not in height.
  return [
    { recordedKey: below, share: Math.cos((place * Math.PI) / 2) },
    { recordedKey: above, share: Math.sin((place * Math.PI) / 2) },
  ];
}
