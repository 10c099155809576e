/** The systems in which notes are named. Settings store the numbers. */
export enum NoteNaming {
  English = 0,
  French = 1,
  German = 3,
  GermanFull = 33,
  DutchFull = 35,
  Latin = 4,
  Portuguese = 5,
  Ukrainian = 9,
  Russian = 10,
  Bulgarian = 18,
  KoreanHangul = 40,
  KoreanAlphabet = 41,
}
