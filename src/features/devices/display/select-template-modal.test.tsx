import { fireEvent, render, screen } from '@testing-library/react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import type { TemplateResource } from '@/domain/templates/template-resource';
import { SelectTemplateModal } from './select-template-modal';

const door: TemplateResource = {
  template_id: '1',
  name: 'Door sign',
  pixel_width: 800,
  pixel_height: 480,
  orientation: 'portrait',
};
const price: TemplateResource = { template_id: '2', name: 'Price' };
const onConfirm = jest.fn();

const open = (templates: TemplateResource[]) => (
  <GestureHandlerRootView>
    <SelectTemplateModal visible setVisible={() => {}} templates={templates} onConfirm={onConfirm} />
  </GestureHandlerRootView>
);
const pressConfirm = () => fireEvent.press(screen.getByRole('button', { name: 'Confirm' }));

test('confirms the template that was selected last, unless it has been deleted', async () => {
  const { rerender } = await render(open([door, price]));
  expect(screen.getByText('480x800')).toBeOnTheScreen();
  await pressConfirm();
  expect(onConfirm).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByText('Price'));
  await fireEvent.press(screen.getByText('Door sign'));
  expect(screen.getByRole('radio', { checked: true })).toHaveTextContent(/Door sign/);

  // The selected template is deleted on the server.
  await rerender(open([price]));
  expect(screen.getByRole('button', { name: 'Confirm' })).toBeDisabled();
  await pressConfirm();
  expect(onConfirm).not.toHaveBeenCalled();

  await rerender(open([door, price]));
  await pressConfirm();
  expect(onConfirm.mock.calls).toEqual([[door]]);
});
