import { pathSegment } from '@/domain/endpoints/path-segment';
import { appendFile } from '@/platform/append-file';
import { httpClient, tokenManager } from '@/shell/services/services';

export interface CurrentUser {
  username?: string;
  email?: string;
  avatar_url?: string;
  [field: string]: unknown;
}

export interface AvatarUpload {
  /** A string contains Base64 data. */
  image: Blob | string;
  /** Required for Base64 data. */
  mimeType?: string;
}

const buildUserPath = (userId: string) => `/users/${pathSegment(userId)}`;

async function requireUserId(): Promise<string> {
  const userId = await tokenManager.getUserId();
  if (!userId) throw new Error('User not authenticated');
  return userId;
}

export const requireUserPath = async (): Promise<string> => buildUserPath(await requireUserId());

/** Resolves with null when no user is signed in. */
export async function fetchCurrentUser(): Promise<CurrentUser | null> {
  const userId = await tokenManager.getUserId();
  if (!userId) return null;
  const reply = await httpClient.get<CurrentUser>(buildUserPath(userId));
  return reply.data;
}

export async function putUsername(username: string): Promise<void> {
  await httpClient.put(await requireUserPath(), { username });
}

const getFileName = (mimeType: string, fallback: string) => `avatar.${mimeType.split('/')[1] || fallback}`;

async function buildAvatarForm({ image, mimeType }: AvatarUpload): Promise<FormData> {
  const form = new FormData();
  if (typeof image !== 'string') {
    form.append('avatar', image, getFileName(image.type, 'webp'));
    return form;
  }
  if (!mimeType) throw new Error('mimeType is required for base64 upload');
  await appendFile(form, 'avatar', {
    uri: `data:${mimeType};base64,${image}`,
    type: mimeType,
    name: getFileName(mimeType, 'jpg'),
  });
  return form;
}

export async function postAvatar(upload: AvatarUpload): Promise<void> {
  const form = await buildAvatarForm(upload);
  const path = await requireUserPath();
  await httpClient.post(`${path}/avatar`, form, { headers: { 'Content-Type': 'multipart/form-data' } });
}

/** Resolves with the id of the deleted account. */
export async function deleteCurrentUser(): Promise<string> {
  const userId = await requireUserId();
  await httpClient.delete(buildUserPath(userId));
  return userId;
}
