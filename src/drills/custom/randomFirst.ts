/** Stored in custom drills in place of the first clef or key signature, to have it drawn by chance. */
export const randomFirstClef = -123;
export const randomFirstKeySignature = -456;
