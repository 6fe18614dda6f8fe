/** An answer with everything that a text may hold. */
export const SAMPLE_TEXT = `# The old stairs

The stairs behind the station were closed in **March**, after two winters without repair. The city's [own report](https://example.org/stairs/report) names \`rails.csv\` as its source and adds, almost in passing, that *nobody had asked for it* before. I read it twice, and compared it with what the neighbours wrote to you.

Three things stand out:

1. The third step is loose, and moves under a foot. It was reported ~~once~~ four times.
2. The rail ends **before** the landing, at the place where people need it most.
3. Water stands on the second level after rain:
   - it freezes from November on,
   - and the lamp above it has been dark since \`2024-11-02\`.

## What they are worth

> We came here every day for thirty years, and nobody counted the steps.
>
> There are *ninety-one*. I counted them again this morning.

| Part | State | Since | Repair |
| :--- | :---: | ---: | ---: |
| Steps 1 to 30 | good | 2019 | 0 |
| Step 3 | **loose** | 2024 | 1200 |
| Rail | too short | 1987 | 8400 |
| Measurements on every day of the last year | \`workspace/stairs/measurements/2031-06.csv\` | 2031 | 0 |

### How I counted

The numbers come from this piece of code; run it again when the new measurements are in \`workspace/stairs/measurements/2031-07.csv\`.

\`\`\`ts
const steps = await read('rails.csv');
for (const step of steps) {
  if (step.loose) report(step, { to: 'city', copies: ['Ada Byron', 'Noor Haddad'], urgent: true });
}
\`\`\`

#### Before you write

- [x] Ask the neighbours
- [ ] Send the pictures to the city, with the letter that you wrote in January
- [ ] Wait

---

Two more words, for your friend in Kyoto: 階段は九十一段あります。
`;
