export interface FormFile {
  uri: string;
  type: string;
  name: string;
}

/** The phone's form takes a reference to a file, and reads the file when it is sent. */
export async function appendFile(form: FormData, field: string, file: FormFile): Promise<void> {
  form.append(field, file as unknown as Blob);
}
