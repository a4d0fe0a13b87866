import { SaveFormat } from 'expo-image-manipulator';

/** The picture types that can have transparency, which a JPEG would turn black. */
const formats: Partial<Record<string, SaveFormat>> = {
  'image/avif': SaveFormat.WEBP,
  'image/gif': SaveFormat.PNG,
  'image/png': SaveFormat.PNG,
  'image/svg+xml': SaveFormat.PNG,
  'image/webp': SaveFormat.WEBP,
};

/** The format in which to save a part of a picture of the given type. */
export const getSaveFormat = (mimeType = ''): SaveFormat => formats[mimeType] ?? SaveFormat.JPEG;
