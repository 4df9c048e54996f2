#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "persistence/keys.h"
#include "state/list_of.h"

/// The parts of a record's text, which must outlive this object. Reading a part that is missing, or is not the expected
/// number, throws Unreadable.
class Cells {
public:
    Cells(std::string_view text, char between);
    Cells(std::string&& text, char between) = delete;

    size_t Count() const { return cells.size(); }
    std::string_view Text(size_t i) const { return i < cells.size() ? cells[i] : throw Unreadable("half a record"); }
    int Whole(size_t i) const { return WholeOf(Data(Text(i))); }
    int64_t Long(size_t i) const { return LongOf(Data(Text(i))); }
    float Decimal(size_t i) const { return DecimalOf(Data(Text(i))); }
    bool Flag(size_t i) const { return Whole(i) == 1; }

private:
    std::vector<std::string_view> cells;
};

/// A list is saved as one text. This is how most lists write a record: with the functions `ToText` and `FromText` of
/// records.h. The others have a form of their own.
template <class Record>
struct UsualForm {
    static constexpr char between = '!';  // separates two records
    static std::string Write(const Record& record) { return ToText(record); }
    static Record Read(std::string_view text) {
        Record record;
        FromText(text, record);
        return record;
    }
};

template <class Record, class Form = UsualForm<Record>>
Data WriteList(const ListOf<Record>& list) {
    std::string text;
    for (const auto& record : list) {
        if (!text.empty()) text += Form::between;
        text += Form::Write(*record);
    }
    return text;
}

template <class Record, class Form = UsualForm<Record>>
void ReadList(ListOf<Record>& list, const Data& value) {
    const std::string text = PlainText(value);
    ListOf<Record> read;
    if (text.size() > 1) {
        const Cells records(text, Form::between);
        for (size_t i = 0; i < records.Count(); ++i) {
            read.push_back(std::make_shared<Record>(Form::Read(records.Text(i))));
        }
    }
    list = std::move(read);
}

template <class Record, class Topic>
Record RecordOf(ListOf<Record> Topic::*);

/// The Field for a list: `List<Puntos.garden, &GardenState::seedinv>`.
template <auto& topic, auto list, class Form = UsualForm<decltype(RecordOf(list))>>
inline constexpr Field List{[] { return WriteList<decltype(RecordOf(list)), Form>(topic.*list); },
                            [](const Data& value) { ReadList<decltype(RecordOf(list)), Form>(topic.*list, value); }};
