/** The `display` property of a device record: the content on the screen and the state of the last update. */
export interface DeviceDisplayContent {
  /** `pending`, `failed`, `timed_out`, `success`, or a value unknown to this app version. */
  status?: string | null;
  /** Only used when `status` is undefined. */
  is_pending?: boolean;
  /** The image of the last update. 0 is a valid id. */
  image_id?: string | number | null;
  preview_url?: string | null;
  preview_thumbnail_url?: string | null;
  pending_preview_url?: string | null;
  pending_preview_thumbnail_url?: string | null;
  /** Error code or plain text. */
  error_message?: string | null;
  refresh_count?: number | null;
  /** Unix seconds. */
  display_updated_at?: number | null;
}
