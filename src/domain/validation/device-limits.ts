// Lengths count UTF-16 code units, as text fields do.

/** Also applies to gateway names, and to the search text of device and gateway lists. */
export const DEVICE_NAME_MAX_LENGTH = 50;
export const DEVICE_DESCRIPTION_MAX_LENGTH = 200;

export const DEVICE_SN_LENGTH = 16;
export const DEVICE_SN_HEX_PATTERN = /^[0-9A-F]*$/;
