import { allApps, AppId } from "../../core/AppId";
import { productName, storeUrls } from "../../core/build";
import { AppImage } from "../AppImage";
import { FullScreenDialogLayout } from "../dialogs/FullScreenDialogLayout";
import { titleId } from "../header/screenName";
import "../theme.css";
import "./WrongPlatformFullScreenDialog.css";

/** The notice is in English whatever the language: it does not wait for any texts. */
const appNames: Readonly<Record<AppId, string>> = {
  [AppId.ZAV]: "Zavelin",
  [AppId.KIV]: "Kivrel",
  [AppId.YOSK]: "Yoskel",
};

const getLinks = (app: AppId) => Object.entries(storeUrls[app]).filter(([, url]) => url);

const appsInStores = allApps.filter((app) => getLinks(app).length > 0);

const Rule = () => <hr className="WrongPlatformFullScreenDialog__Rule" />;

/** All that a telephone or a tablet gets to see of the suite. */
export function WrongPlatformFullScreenDialog() {
  return (
    <FullScreenDialogLayout>
      <AppImage path="app.png" width={64} />
      <h1 id={titleId}>Are you on a mobile/tablet?</h1>
      <Rule />
      <p>It seems that you are using a mobile/tablet to access this app.</p>
      <p>
        <i>{productName}</i> is only available as a desktop computer app.
      </p>
      {appsInStores.length > 0 && (
        <p>
          If you want to access our apps on mobile/tablet, please download them individually via one of the links below.
        </p>
      )}
      {appsInStores.map((app) => (
        <AppInStores key={app} app={app} />
      ))}
    </FullScreenDialogLayout>
  );
}

function AppInStores({ app }: { app: AppId }) {
  return (
    <>
      <Rule />
      <AppImage path="app_flat_rounded.png" app={app} width={64} />
      <h2>{appNames[app]}</h2>
      {getLinks(app).map(([store, url]) => (
        <a key={store} className="WrongPlatformFullScreenDialog__Link" href={url}>
          {store}
        </a>
      ))}
    </>
  );
}
