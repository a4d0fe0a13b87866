// A phone has real devices around it.
export {};
