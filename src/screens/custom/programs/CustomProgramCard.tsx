import type { ReactNode } from "react";
import { useStore } from "zustand";
import type { AppId } from "../../../core/AppId";
import { DataStore } from "../../../core/stores/DataStore";
import type { CustomProgram } from "../../../drills/custom/CustomProgram";
import { getCustomProgramImageUrl } from "../../../drills/custom/customProgramImages";
import { Card } from "../../../frame/cards/Card";
import { useAppNavigate } from "../../../frame/navigation/useAppNavigate";
import { typedTextToMarkup } from "../../../training/describe/typedTextToMarkup";
import { getProgramPath } from "../../../frame/navigation/programPaths";

interface CustomProgramCardProps {
  app: AppId;
  program: CustomProgram;
  actionBar?: ReactNode;
}

/** Leads into a program: from custom training, or from the app's home where a school has put it. */
export function CustomProgramCard({ app, program, ...card }: CustomProgramCardProps) {
  const userUid = useStore(DataStore, (state) => state.user.uid);
  const navigate = useAppNavigate();
  return (
    <Card
      {...card}
      title={program.getDisplayName(userUid)}
      text={typedTextToMarkup(program.getDisplayDescription(userUid))}
      imagePath={getCustomProgramImageUrl(program, app)}
      onClick={() => navigate(getProgramPath(app, program.uid))}
    />
  );
}
