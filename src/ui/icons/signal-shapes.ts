type Stroke = { path: string; width: number };

type SignalShape = {
  /** Width and height of the view box. */
  square: number;
  /** Smallest first. Lines have round ends. */
  parts: [Stroke, Stroke, Stroke];
  /** Crosses out the icon when there is no signal. */
  slash: Stroke;
  /** Clip path that leaves a gap between the slash and the parts that it crosses. */
  besideSlash: string;
};

/** Bars are 4 wide and end at y = 20. Their paths are shorter, because the round ends add 2 on both sides. */
const bars: SignalShape = {
  square: 24,
  parts: [
    { path: 'M5 18V16', width: 4 },
    { path: 'M12 18V11', width: 4 },
    { path: 'M19 18V6', width: 4 },
  ],
  slash: { path: 'M4.5 4.5L19.5 19.5', width: 2 },
  besideSlash: 'M4.25 0H24V19.75ZM0 4.25V24H19.75Z',
};

/** A dot and two arcs. The dot is a line of almost no length with round ends. */
const fan: SignalShape = {
  square: 1024,
  parts: [
    { path: 'M512 800h0.01', width: 106.66 },
    { path: 'M321 609A270 270 0 0 1 703 609', width: 85 },
    { path: 'M158 446A500 500 0 0 1 866 446', width: 85 },
  ],
  slash: { path: 'M192 192L832 832', width: 85 },
  besideSlash: 'M181 0H1024V843ZM0 181V1024H843Z',
};

export const signalShapes = { signal: bars, wifi: fan };
