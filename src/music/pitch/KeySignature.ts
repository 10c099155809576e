/** The major keys by their sharps or, below 0, their flats. */
export enum KeySignature {
  CFlatMajor = -7,
  GFlatMajor = -6,
  DFlatMajor = -5,
  AFlatMajor = -4,
  EFlatMajor = -3,
  BFlatMajor = -2,
  FMajor = -1,
  CMajor = 0,
  GMajor = 1,
  DMajor = 2,
  AMajor = 3,
  EMajor = 4,
  BMajor = 5,
  FSharpMajor = 6,
  CSharpMajor = 7,
}
