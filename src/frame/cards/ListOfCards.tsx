import type { ReactNode } from "react";
import "./ListOfCards.css";

export const ListOfCards = ({ children }: { children: ReactNode }) => <div className="ListOfCards">{children}</div>;
