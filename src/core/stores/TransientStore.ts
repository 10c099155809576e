import { createStore } from "./createStore";
import { initialTransientState, transientStoreReducer } from "./transientStoreReducer";

export const TransientStore = createStore("Transient", transientStoreReducer, initialTransientState);
