#pragma once
#include "engine/content/Draft.h"
#include "engine/content/FileReader.h"

namespace engine {

/// Makes the prototype of one template file in two steps: first all objects and components, then their fields. Between
/// the two, other templates can already refer to it.
class TemplateReader final : public FileReader {
public:
    TemplateReader(FileReader parsed, Prototype& prototype);

    /// False when the file holds no template.
    bool BuildObjects();
    void ReadFields();

private:
    std::string Place() const override { return place ? place->Path() : std::string(); }
    Referable* FindTarget(const ContentValue& name, const ReferenceType& type) override;
    Call FindCall(const ContentValue& name) override;

    // The first step.
    void ReadObject(DraftObject& object, const Value& table, const JsonLines& lines);
    bool ReadProperty(DraftObject& object, const ContentValue& entry);
    void Extend(DraftObject& object, const ContentValue& entry);
    void ReadChild(DraftObject& object, const ContentValue& entry);
    void ChangeChild(DraftObject& object, const ContentValue& entry, std::string_view path);
    void AddChild(DraftObject& object, const ContentValue& entry, std::string_view path);
    void ReadPart(DraftObject& object, const ContentValue& entry, std::size_t placeInTable);
    DraftPart* AddPart(DraftObject& object, const ContentValue& entry, std::string_view key, std::string_view label);
    void ReplaceClass(DraftPart& part, const ContentValue& entry);
    const ClassInfo* FindComponent(const ContentValue& entry, std::string_view name);
    void Build(DraftObject& object, int parent);

    // The second step.
    void ReadPartFields(DraftPart& part, std::vector<Prototype::SetField>& fields);
    void TakeOriginal(DraftPart& part, std::vector<const Field*>& set);
    void TakeSetting(DraftPart& part, const DraftPart::Setting& setting, std::vector<const Field*>& set);
    void FindFaults(const DraftPart& part);

    DraftObject* FindObject(const ContentValue& name, std::string_view path);
    /// The only one; none and several are reported.
    DraftObject* Choose(const ContentValue& name, std::string_view path, const std::vector<DraftObject*>& found);
    DraftPart* FindPartOfClass(const ContentValue& name, std::string_view className);

    Prototype& prototype;
    Draft draft;
    const DraftObject* place = nullptr; ///< whose table is being read
    DraftObject* holder = nullptr;      ///< of the component whose fields are being read
    std::vector<DraftPart*> built;      ///< in the order of the prototype
    PrototypePlaces places;
};

} // namespace engine
