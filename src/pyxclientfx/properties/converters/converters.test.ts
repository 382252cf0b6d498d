/*
 * Checks the converters through the registry, mostly with tables of inputs and expected results.
 * The registry and the host are set up once for all tests, so what one test leaves in a converter
 * is still there in the next. This matters for the boolean converter, which fetches its words a
 * single time.
 */
import { describe, expect, it } from 'vitest';
import { createHost } from '../../../../host/createHost';
import { TypeConverterBase } from './TypeConverterBase';
import { registerStandardConverters, TypeConverterManager } from './TypeConverterManager';

registerStandardConverters();

const host = createHost({ strings: { pyxClientControls_msg: { COMMON_True: 'Ja', COMMON_False: 'Nein' } } });
/**
 * Works without its class because the method does not use `this`.
 */
const { GetConverter } = TypeConverterManager;

describe('the registry', () => {
  it('treats unknown type names as text', () => {
    for (const name of ['Int', '', null]) expect(GetConverter(name)).toBe(TypeConverterManager.defaultConverter);
  });

  it('keeps the first converter of a name', () => {
    const converter = GetConverter('int');
    // The class passed here is a different one, so a replacement would show in the next lookup.
    TypeConverterManager.RegisterConverter('int', TypeConverterBase);
    expect(GetConverter('int')).toBe(converter);
    expect(host.log.at(-1)?.message).toBe(
      "TypeConverterManager.RegisterConverter error: type 'int' already registered to 'object'",
    );
  });
});

describe('numbers', () => {
  // An empty text and a lone minus are treated as zero, but null stays empty. "-0.0" is a zero
  // form for decimals alone, so the whole number leaves it as it is. "7." and "1e+21" get no ".0",
  // since that is added to nothing but plain digits.
  it.each([
    [3, '3.0', '3'],
    [2.5, '2.5', '2.5'],
    [-0, '0.0', '0'],
    ['-', '0.0', '0'],
    ['-0', '0.0', '0'],
    ['-0.0', '0.0', '-0.0'],
    ['', '0.0', '0'],
    ['7', '7.0', '7'],
    ['7.', '7.', '7.'],
    ['.5', '.5', '.5'],
    ['1.50', '1.50', '1.50'],
    [1e21, '1e+21', '1e+21'],
    ['1e-3', '1e-3', '1e-3'],
    ['abc', 'abc', 'abc'],
    [null, '', ''],
  ])('%j shows as the decimal %j and the whole number %j', (value, float, int) => {
    expect(GetConverter('float').ConvertToString(value)).toBe(float);
    expect(GetConverter('int').ConvertToString(value)).toBe(int);
  });

  // Each parser stops at the first character it cannot use. For "0x1A" the decimal stops at the x
  // and gives 0, while the whole number reads hexadecimal. For "1e3" it is the other way round:
  // the whole number stops at the e and gives 1.
  it.each([
    ['  42', 42, 42],
    ['12.9', 12, 12.9],
    ['12abc', 12, 12],
    ['0x1A', 26, 0],
    ['1e3', 1, 1000],
    ['-.5', Number.NaN, -0.5],
    ['', Number.NaN, Number.NaN],
  ])('%j reads as the whole number %d and the decimal %d', (text, int, float) => {
    expect(GetConverter('int').ConvertFromString(text)).toBe(int);
    expect(GetConverter('float').ConvertFromString(text)).toBe(float);
  });

  it('convert to and from hexadecimal', () => {
    const hexadecimal = GetConverter('hexadecimal');
    const shown = [255, 0xff0000ff, 0, -255, 'ff00ffaa'].map((value) => hexadecimal.ConvertToString(value));
    expect(shown).toEqual(['FF', 'FF0000FF', '0', '-FF', 'FF00FFAA']);
    // A lower-case x in second place is cut off together with the character before it. "0XFF" is
    // not cut, but `parseInt` accepts that prefix itself with radix 16.
    const read = ['FF', '0xff', '#xff', '0XFF', 'FFFFFFFF', '1G', 'G1'].map((t) => hexadecimal.ConvertFromString(t));
    expect(read).toEqual([255, 255, 255, 255, 4294967295, 1, Number.NaN]);
  });
});

describe('comparisons', () => {
  // Values of different types are compared as numbers, so an empty text equals 0 and "1" equals
  // true, but "true" is not a number. Two texts have to match exactly. Binary notation is rejected
  // on purpose, unlike "0x10".
  it.each<[unknown, unknown, boolean]>([
    [12, ' 12 ', true],
    [0, '', true],
    ['1', true, true],
    ['true', true, false],
    ['abc', 'ABC', false],
    [Number.NaN, Number.NaN, false],
    [null, undefined, true],
    [null, 0, false],
    ['0x10', 16, true],
    ['0b1', 1, false],
  ])('%j equals %j: %j', (a, b, expected) => {
    expect(GetConverter('int').IsEqualTo(a, b)).toBe(expected);
    // The exact opposite even for NaN, which is therefore unequal to itself.
    expect(GetConverter('int').IsNotEqualTo(a, b)).toBe(!expected);
  });

  // Two texts compare as texts, so "10" comes before "9"; one number is enough to compare by
  // value. If a side is missing or unreadable, none of the four filters holds.
  it.each<[unknown, unknown, string]>([
    ['10', '9', '< <='],
    [10, '9', '> >='],
    [10, 10, '<= >='],
    [10, 'abc', ''],
    [null, 5, ''],
    [new Date(1), new Date(2), '< <='],
  ])('%j against %j: %s', (a, b, expected) => {
    const converter = GetConverter('float');
    const answers = {
      '<': converter.IsLessThan(a, b),
      '<=': converter.IsLessThanOrEqualTo(a, b),
      '>': converter.IsGreaterThan(a, b),
      '>=': converter.IsGreaterThanOrEqualTo(a, b),
    };
    const yes = Object.entries(answers).filter(([, answer]) => answer);
    expect(yes.map(([name]) => name).join(' ')).toBe(expected);
  });

  it('sort numbers by value with the missing ones first, and texts by language', () => {
    // Wraps each value because `sort` moves undefined to the end without asking the comparison
    // function.
    const sorted = (name: string, values: unknown[], ignoreCase?: boolean) =>
      values
        .map((value) => [value])
        .sort(([a], [b]) => GetConverter(name).SortCompare(a, b, ignoreCase))
        .flat();
    // null and "x" both count as unreadable and compare as 0, so they keep their given order.
    expect(sorted('int', [10, null, 9, '8', 'x'])).toEqual([null, 'x', '8', 9, 10]);
    // Nobody registered "decimal", so the text converter sorts here. It still orders two numbers
    // by value; as texts, 10 and 100 would come before 9.
    expect(sorted('decimal', [10, 9, 100])).toEqual([9, 10, 100]);
    expect(sorted('text', ['Banana', null, 'apple'], true)).toEqual([null, 'apple', 'Banana']);
  });
});

it('filters texts', () => {
  const text = GetConverter('text');
  expect([text.StartsWith('Abc', 'a'), text.StartsWith('Abc', 'a', true), text.StartsWith('Abc', '')]).toEqual([
    true,
    false,
    false,
  ]);
  // The search starts at 5 - 2 = 3, so the earlier "bc" at position 1 does not get in the way. A
  // part longer than the text is turned down at once.
  expect([text.EndsWith('abcbc', 'BC'), text.EndsWith('abc', 'ab'), text.EndsWith('abc', 'abcd')]).toEqual([
    true,
    false,
    false,
  ]);
  // An empty part never matches, which makes its negation true.
  expect([text.Contains('abc', 'B'), text.Contains('abc', ''), text.DoesNotContain('abc', '')]).toEqual([
    true,
    false,
    true,
  ]);
  expect([text.IsContainedIn('b', 'abc'), text.IsNotContainedIn('b', 'abc')]).toEqual([true, false]);
  expect([text.IsEmpty(null), text.IsEmpty(''), text.IsNotEmpty(5)]).toEqual([true, true, true]);
});

it('shows booleans in words once these have arrived, asking for them once', async () => {
  const boolean = GetConverter('boolean');
  // The first call starts the request and cannot answer yet. This holds only while no earlier test
  // has used the boolean converter.
  expect([boolean.ConvertToString(true), boolean.ConvertToString('')]).toEqual([undefined, undefined]);
  await boolean.GetL10NStrings();
  expect([boolean.ConvertToString(1), boolean.ConvertToString('')]).toEqual(['Ja', 'Nein']);
  // Only the word for true is recognised, in any case; every other text reads as false.
  expect(['JA', 'ja', 'yes'].map((word) => boolean.ConvertFromString(word))).toEqual([true, true, false]);
  // One request for each of the two words, however many conversions followed.
  expect(host.sent.filter(({ type }) => type === 'getLocalizedStringsRequest')).toHaveLength(2);
});

it('shows the label of a choice at the position that a value gives', () => {
  const choices = { Choices: [{ Label: 'LA' }, { Label: 'LB' }] };
  const label = (value: unknown, description = {}) => GetConverter('enum').ConvertPropertyToString(description, value);
  // Index 2 is past the end, so the value itself is shown. "length" is not a plain number and thus
  // never reaches the array's own property.
  expect([label(1, choices), label('1', choices), label(2, choices), label('length', choices), label(1)]).toEqual([
    'LB',
    'LB',
    '2',
    'length',
    '1',
  ]);
});

it('shows dates in the short format and compares them by day', () => {
  const shortdate = GetConverter('shortdate');
  // Months count from 0, so this is 5 March.
  const morning = new Date(2024, 2, 5, 8);
  expect(shortdate.ConvertToString(morning)).toBe('Tue Mar 05 2024');
  expect(shortdate.ConvertToString(new Date('nonsense'))).toBe('');
  expect(shortdate.IsEqualTo(morning, new Date(2024, 2, 5))).toBe(true);
  expect(shortdate.IsEqualTo(morning, new Date(2024, 2, 6))).toBe(false);
  // Order looks at the time as well, unlike the equality above.
  expect(shortdate.IsGreaterThan(morning, new Date(2024, 2, 4))).toBe(true);
});
