import { Icon } from "./Icon";

/** Its keyhole is a quarter note. */
export const PadlockIcon = () => (
  <Icon>
    <path d="M7.5 10.5V7.5a4.5 4.5 0 0 1 9 0V10.5" fill="none" stroke="currentColor" strokeWidth="2.2" />
    <path
      fillRule="evenodd"
      d="M6 10H18A2 2 0 0 1 20 12V20A2 2 0 0 1 18 22H6A2 2 0 0 1 4 20V12A2 2 0 0 1 6 10ZM9.6 19.6V15.2C9.6 13.4 11.5 12.3 13 12.3C14.3 12.3 15 13 15 14C15 15.6 13.2 16.9 11.6 16.9C11.3 16.9 11 16.9 10.8 16.8V19.6Z"
    />
  </Icon>
);
