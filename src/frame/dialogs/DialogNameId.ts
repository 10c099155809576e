import { createContext } from "react";

/** The id of the element that names the dialog around. The toolkit's title takes it by itself. */
export const DialogNameId = createContext<string | undefined>(undefined);
