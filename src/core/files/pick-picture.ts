import { launchCameraAsync, launchImageLibraryAsync, requestCameraPermissionsAsync } from 'expo-image-picker';
import { FileService } from './file-service';

export type PictureSource = 'album' | 'camera';

export interface PickedPicture {
  uri: string;
  /** Pixels, as the picture is shown: a photo turned by its EXIF data has its sides swapped already. */
  width: number;
  height: number;
  mimeType?: string;
  fileSizeBytes?: number;
}

/** Of a picture from the album the picker makes a copy, which is kept until another one takes its place. */
let albumCopy: string | undefined;

async function replaceAlbumCopy(uri: string): Promise<void> {
  const previous = albumCopy;
  albumCopy = uri;
  // A copy that can't be deleted lies in the cache, which the phone clears by itself.
  if (previous) await FileService.deleteFile(previous, true).catch(() => {});
}

/**
 * Lets the user choose or take one picture, and hands it over as it is; null when they choose none. A photo taken
 * for the app is the caller's to delete.
 */
export async function pickPicture(source: PictureSource): Promise<PickedPicture | null> {
  // Without it the camera doesn't open, and tells why in the failure.
  if (source === 'camera') await requestCameraPermissionsAsync();
  const launch = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
  const { assets } = await launch({ mediaTypes: ['images'], quality: 1 });
  const picture = assets?.[0];
  if (!picture) return null;
  if (source === 'album') await replaceAlbumCopy(picture.uri);
  const { uri, width, height, mimeType, fileSize } = picture;
  // A file that only calls itself a picture, or of a kind that can't be drawn here: phones say -1, browsers 0.
  if (Math.min(width, height) <= 0) throw new Error('The picture has no size');
  return { uri, width, height, mimeType, fileSizeBytes: fileSize };
}
