/** For a field placed directly on the page, which has the same color as the default field. */
export const raisedField = 'border-outline-200 bg-background-500';
