// What the scripts that make long tables have in common: each writes its CSV files into the folder of its argument.
const fs = require('fs');
const path = require('path');

const cell = (value) => (/[",\n]/.test(value ?? '') ? `"${value.replaceAll('"', '""')}"` : String(value ?? ''));

/** Writes rows of one table; the first row names all columns, in their order. */
exports.write = (name, rows) => {
    const columns = Object.keys(rows[0]);
    const lines = rows.map((row) => {
        const unknown = Object.keys(row).find((column) => !columns.includes(column));
        if (unknown) throw new Error(`${name}: column ${unknown} is missing in the first row`);
        return columns.map((column) => cell(row[column])).join(',');
    });
    fs.writeFileSync(path.join(process.argv[2], `${name}.csv`), [columns.join(','), ...lines, ''].join('\n'));
};

/** The options that stand in content/tables, by their key. */
exports.options = () => {
    const file = path.join(__dirname, '../../../content/tables/spec_option.csv');
    const lines = fs.readFileSync(file, 'utf8').split('\n').slice(1);
    return Object.fromEntries(lines.filter(Boolean).map((line) => [line.split(',')[1], Number(line.split(',')[2])]));
};
