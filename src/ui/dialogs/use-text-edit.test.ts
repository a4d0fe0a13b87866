import { act, renderHook } from '@testing-library/react-native';
import { useController } from 'react-hook-form';
import { useTextEdit } from './use-text-edit';

const mockToast = { error: jest.fn() };
jest.mock('../feedback/use-toast', () => ({ useToast: () => mockToast }));

async function renderTextEdit() {
  const { result } = await renderHook(() => {
    const edit = useTextEdit();
    const { field } = useController({ control: edit.control, name: 'value' });
    return { edit, field };
  });
  return {
    edit: () => result.current.edit,
    text: () => result.current.field.value,
    type: (value: string) => act(async () => result.current.field.onChange(value)),
    run: (action: () => unknown) => act(async () => void action()),
  };
}

test('saves the trimmed text and closes; an unchanged text is not saved', async () => {
  const { edit, type, run } = await renderTextEdit();
  const onSubmit = jest.fn().mockResolvedValue(undefined);

  await run(() => edit().open({ initialValue: 'Rack', onSubmit }));
  await type(' Rack ');
  expect(edit().valueLength).toBe(6);
  await run(() => edit().submit());
  expect(onSubmit).not.toHaveBeenCalled();
  expect(edit().isModalVisible).toBe(false);

  await run(() => edit().open({ initialValue: 'Rack', onSubmit }));
  await type(' Rack 2 ');
  await run(() => Promise.all([edit().submit(), edit().submit()]));
  expect(onSubmit.mock.calls).toEqual([['Rack 2']]);
  expect(edit().isModalVisible).toBe(false);
});

test('the dialog stays open with its text after a failed save', async () => {
  const { edit, text, type, run } = await renderTextEdit();
  const onSubmit = () => Promise.reject(new Error('Name is taken'));
  await run(() => edit().open({ initialValue: 'A', onSubmit }));
  await type('B');
  await run(() => edit().submit());
  expect(mockToast.error).toHaveBeenCalledWith('Name is taken');
  expect(edit()).toMatchObject({ isModalVisible: true, isSubmitting: false });
  expect(text()).toBe('B');
});

test('a save that finishes after its dialog was closed does not affect the next dialog', async () => {
  const { edit, text, type, run } = await renderTextEdit();
  const slow = Promise.withResolvers<void>();
  const saveB = jest.fn().mockResolvedValue(undefined);

  await run(() => edit().open({ initialValue: 'a', onSubmit: () => slow.promise }));
  await type('A');
  await run(() => edit().submit());
  expect(edit().isSubmitting).toBe(true);
  await run(() => edit().close());
  await run(() => edit().open({ initialValue: 'b', onSubmit: saveB }));
  expect(edit().isSubmitting).toBe(false);
  await type('B');

  await run(slow.resolve);
  expect(edit().isModalVisible).toBe(true);
  expect(text()).toBe('B');
  await run(() => edit().submit());
  expect(saveB).toHaveBeenCalledWith('B');
});
