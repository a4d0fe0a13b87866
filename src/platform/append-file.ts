export interface FormFile {
  uri: string;
  type: string;
  name: string;
}

/** React Native's `FormData` takes a reference to a file and reads it while sending. */
export async function appendFile(form: FormData, field: string, file: FormFile): Promise<void> {
  form.append(field, file as unknown as Blob);
}
