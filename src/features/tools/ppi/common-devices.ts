/** Diagonals are in inches. */
export const COMMON_DEVICES = [
  { name: 'TD412', width: 960, height: 672, diagonal: 9.7 },
  { name: 'TK436', width: 1600, height: 1200, diagonal: 10 },
  { name: 'TD527', width: 960, height: 680, diagonal: 13.3 },
  { name: 'TK527', width: 1600, height: 1200, diagonal: 13.3 },
] as const;
