/** The memory in which a source keeps its samples. Positions count from the first sample of the file. */
export interface SampleMemory {
  write(samples: Int16Array, position: number): void;
  read(destination: Float32Array, position: number, count: number): void;
  getSizeInBytes(): number;
}
