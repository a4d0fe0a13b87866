/** What a device shows and what it was last asked to show: the `display` member of a device record. */
export interface DeviceDisplayContent {
  /** `pending`, `failed`, `timed_out`, `success`, and possibly words this version doesn't know. */
  status?: string | null;
  /** Consulted only when `status` is absent. */
  is_pending?: boolean;
  /** The image of the last update; 0 is a valid identifier. */
  image_id?: string | number | null;
  preview_url?: string | null;
  preview_thumbnail_url?: string | null;
  pending_preview_url?: string | null;
  pending_preview_thumbnail_url?: string | null;
  /** The server's code or text for a failed update. */
  error_message?: string | null;
  refresh_count?: number | null;
  /** Unix seconds. */
  display_updated_at?: number | null;
}
