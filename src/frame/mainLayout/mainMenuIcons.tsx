import { Icon } from "../icons/Icon";

export const SettingsIcon = () => (
  <Icon>
    <path d="M4 6h9v2H4zM17 6h3v2h-3zM4 11h3v2H4zM11 11h9v2h-9zM4 16h7v2H4zM15 16h5v2h-5z" />
    <circle cx="15" cy="7" r="2.5" />
    <circle cx="9" cy="12" r="2.5" />
    <circle cx="13" cy="17" r="2.5" />
  </Icon>
);

export const TeachersIcon = () => (
  <Icon>
    <path d="M12 4L1.5 9.5L12 15L20.5 10.5V16.5H22.5V9.5ZM5.5 13.5V17.2C7.2 18.9 9.5 20 12 20S16.8 18.9 18.5 17.2V13.5L12 17Z" />
  </Icon>
);

export const AboutIcon = () => (
  <Icon>
    <path d="M12 3A9 9 0 1 0 12 21A9 9 0 1 0 12 3ZM12 5A7 7 0 1 1 12 19A7 7 0 1 1 12 5Z" />
    <path d="M11 11H13V16.5H11ZM11 7.5H13V9.5H11Z" />
  </Icon>
);
