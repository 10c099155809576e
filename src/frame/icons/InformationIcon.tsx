import { Icon } from "./Icon";

export const InformationIcon = () => (
  <Icon>
    <circle cx="12" cy="12" r="9" fill="none" stroke="currentColor" strokeWidth="1.8" />
    <circle cx="12" cy="7.9" r="1.2" />
    <path d="M12 11.2V16.6" fill="none" stroke="currentColor" strokeWidth="2" strokeLinecap="round" />
  </Icon>
);
