import { SaveFormat } from 'expo-image-manipulator';

const formats: Partial<Record<string, SaveFormat>> = {
  'image/png': SaveFormat.PNG,
  'image/webp': SaveFormat.WEBP,
};

/** The format in which a part of such a picture loses least, see-through places included. */
export const getSaveFormat = (mimeType = ''): SaveFormat => formats[mimeType] ?? SaveFormat.JPEG;
