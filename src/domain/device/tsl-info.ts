/**
 * A device's properties as it reports and takes them, by resource id in lower snake case: records are nested,
 * numbers are in the unit that people use. A member that the device did not report is absent.
 */
export type TslInfo = Record<string, unknown>;
