import type { FormFile } from './append-file';

/** A browser's `FormData` needs the content of the file. */
export async function appendFile(form: FormData, field: string, file: FormFile): Promise<void> {
  const content = await (await fetch(file.uri)).blob();
  form.append(field, new Blob([content], { type: file.type }), file.name);
}
