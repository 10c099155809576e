/** In CSS pixels. */
export const staffSize = { width: 486, height: 108 };
export const twoStaffSize = { width: 486, height: 224 };
