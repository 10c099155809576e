import { useEffect } from "react";
import { useStore } from "zustand";
import { App } from "../../app/App";
import { getImageUrl } from "../../core/appPaths";
import { supportEmailAddress } from "../../core/build";
import { DataStore } from "../../core/stores/DataStore";
import { TransientStore } from "../../core/stores/TransientStore";
import { SyncType } from "../../core/SyncType";
import { getLink } from "../../core/texts/displayMarkup";
import { AppButtonType } from "../../core/theme/AppButtonType";
import { getAppThemedColor } from "../../core/theme/appColors";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { AppButton } from "../../frame/AppButton";
import { ContentLayout } from "../../frame/ContentLayout";
import { ContentLayoutTheme } from "../../frame/ContentLayoutTheme";
import { FullScreenDialogCircleSeparator } from "../../frame/dialogs/FullScreenDialogCircleSeparator";
import { useAppRoute } from "../../frame/navigation/useAppRoute";
import { useWindowApp } from "../../frame/navigation/useWindowApp";
import { RichText } from "../../frame/RichText";
import { useTexts } from "../../frame/useTexts";
import "./Account.css";
import { AccountAvatar } from "./AccountAvatar";
import { useDeleteAccountDialog, useLeaveSchoolDialog } from "./accountDialogs";
import { AccountUserName } from "./AccountUserName";
import { tellOfSyncError } from "./fetchChange";
import { SignOutButton } from "./SignOutButton";

const supportLink = getLink(`mailto:${supportEmailAddress}`, supportEmailAddress);

/** The screen of the signed-in user, with everything that they can do with their account. */
export function Account() {
  useAppRoute();
  useAccountSyncOnFocus();
  useEffect(() => App.getAPIHelper().forceSync(SyncType.AccountOnly, { onError: tellOfSyncError }), []);
  const { getString, formatString } = useTexts();
  const theme = useStore(TransientStore, (state) => state.theme);
  const user = useStore(DataStore, (state) => state.user);
  const color = getAppThemedColor(useWindowApp(), theme, "ActionBarDefault");
  const leaveSchool = useLeaveSchoolDialog();
  const deleteAccount = useDeleteAccountDialog();
  return (
    <ContentLayout
      contentBackground={ContentLayoutTheme.Transparent}
      flexibleHeaderProps={{
        title: getString("menu_my_account", "menu"),
        color,
        theme,
        collapsed: true,
        fullPageBackgroundImage: getImageUrl("suite_background.jpg"),
      }}
    >
      <div className="Account">
        <div className="Account__Panel">
          <AccountAvatar avatarUrl={user.avatarUrl} />
          <AccountUserName user={user} />
          <FullScreenDialogCircleSeparator />
          {user.schoolUid && (
            <>
              <p className="Account__School">
                {getString("school_part_of", "account")}
                <i dir="auto">{user.schoolName}</i>
              </p>
              <AppButton buttonType={AppButtonType.Blue} theme={ThemeMode.Light} onClick={() => void leaveSchool()}>
                {getString("school_leave", "account")}
              </AppButton>
              <FullScreenDialogCircleSeparator />
            </>
          )}
          <SignOutButton />
          <AppButton
            buttonType={AppButtonType.Orange}
            theme={ThemeMode.Dark}
            aria-label={getString("my_account_delete", "account")}
            onClick={() => void deleteAccount()}
          >
            {getString("dialog_delete", "dialogs")}
          </AppButton>
          {supportEmailAddress && (
            <p className="Account__Footer">
              <RichText markup={formatString("help_footer", "web", { contact_email: supportLink })} />
            </p>
          )}
        </div>
      </div>
    </ContentLayout>
  );
}

/** Whoever comes back to the window may have changed their account elsewhere. */
function useAccountSyncOnFocus(): void {
  useEffect(() => {
    const sync = () => App.getAPIHelper().forceSync(SyncType.AccountOnly);
    window.addEventListener("focus", sync);
    return () => window.removeEventListener("focus", sync);
  }, []);
}
