import { fireEvent, render, screen } from '@testing-library/react-native';
import { Checkbox, CheckboxLabel } from './checkbox';
import { FormControl, FormControlLabelText } from './form-control';
import { Input, InputField } from './input';

const label = 'Name';

describe('FormControl', () => {
  it('passes its state to the input inside, and its size to its texts', async () => {
    await render(
      <FormControl size="lg" isInvalid isReadOnly>
        <FormControlLabelText>{label}</FormControlLabelText>
        <Input testID="frame">
          <InputField placeholder="name" />
        </Input>
      </FormControl>,
    );
    expect(screen.getByTestId('frame').props['data-state']).toBe('invalid');
    expect(screen.getByPlaceholderText('name').props.editable).toBe(false);
    expect(screen.getByText(label).props.className).toContain('text-lg');
  });
});

describe('Input', () => {
  it('shows the focus of its field; an error then changes only the border', async () => {
    const input = (isInvalid: boolean) => (
      <Input testID="frame" isInvalid={isInvalid}>
        <InputField placeholder="name" />
      </Input>
    );
    await render(input(false));
    await fireEvent(screen.getByPlaceholderText('name'), 'focus');
    expect(screen.getByTestId('frame').props['data-state']).toBe('focus');
    await screen.rerender(input(true));
    expect(screen.getByTestId('frame').props).toMatchObject({
      'data-state': 'invalid',
      'data-focused': true,
    });
  });
});

describe('Checkbox', () => {
  it('calls onChange with the opposite value, but does not change itself', async () => {
    const onChange = jest.fn();
    await render(
      <Checkbox isChecked onChange={onChange}>
        <CheckboxLabel>{label}</CheckboxLabel>
      </Checkbox>,
    );
    await fireEvent.press(screen.getByRole('checkbox'));
    expect(onChange).toHaveBeenCalledWith(false);
    expect(screen.getByRole('checkbox', { checked: true })).toBeTruthy();
  });

  it('ignores presses while disabled', async () => {
    const onChange = jest.fn();
    await render(<Checkbox isDisabled onChange={onChange} />);
    await fireEvent.press(screen.getByRole('checkbox'));
    expect(onChange).not.toHaveBeenCalled();
  });
});
