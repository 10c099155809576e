import type { AppId } from "../../../../core/AppId";
import { apiScheme, appDomains, hasSharedServer } from "../../../../core/build";
import { getTexts } from "../../../../core/texts/getTexts";
import type { CustomProgram } from "../../../../drills/custom/CustomProgram";

/** The user uid of a reader who is not the creator. */
const SOMEBODY_ELSE = -1;

/** A mail without a recipient that invites to a program. */
export function getInvitationLink(app: AppId, program: CustomProgram): string {
  const { getString, formatString } = getTexts(app);
  const appName = getString("app_name", "general");
  const invitation = formatString("share_custom_program_creator", "custom_training", {
    app: appName,
    title: program.getDisplayName(SOMEBODY_ELSE),
    code: program.shareUID,
    link: `${apiScheme}://${appDomains[app]}/join/${encode(program.shareUID)}`,
  });
  const limit = hasSharedServer ? "" : `\n\n${getString("share_custom_program_own_server", "custom_training")}`;
  const body = invitation + limit;
  // Mail programs expect both characters at the end of a line.
  return `mailto:?subject=${encode(appName)}&body=${encode(body.replaceAll(/\r\n?|\n/g, "\r\n"))}`;
}

/** A name that was cut off may end in half an emoji, which cannot be encoded. */
const encode = (text: string) => encodeURIComponent(text.replaceAll(/\p{Surrogate}/gu, ""));
