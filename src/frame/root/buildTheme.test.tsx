// @vitest-environment jsdom
import { ThemeProvider } from "@mui/material/styles";
import Tooltip from "@mui/material/Tooltip";
import { render, screen } from "@testing-library/react";
import { expect, test } from "vitest";
import { AppId } from "../../core/AppId";
import { ThemeMode } from "../../core/theme/ThemeMode";
import { buildTheme } from "./buildTheme";

test("a click goes through a tooltip to what lies under it", () => {
  render(
    <ThemeProvider theme={buildTheme(AppId.ZAV, ThemeMode.Light)}>
      <Tooltip title="Add a chapter" open>
        <button>+</button>
      </Tooltip>
    </ThemeProvider>,
  );
  expect(getComputedStyle(screen.getByRole("tooltip")).pointerEvents).toBe("none");
});
