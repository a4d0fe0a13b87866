import { SaveFormat } from 'expo-image-manipulator';

/** For types that can have transparency, which JPEG would turn black. */
const formats: Partial<Record<string, SaveFormat>> = {
  'image/avif': SaveFormat.WEBP,
  'image/gif': SaveFormat.PNG,
  'image/png': SaveFormat.PNG,
  'image/svg+xml': SaveFormat.PNG,
  'image/webp': SaveFormat.WEBP,
};

export const getSaveFormat = (mimeType = ''): SaveFormat => formats[mimeType] ?? SaveFormat.JPEG;
